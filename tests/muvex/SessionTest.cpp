/*
 * Puts one gameplay session through its life with the Play fixture and looks at three sides of it:
 * sessions that begin, end and replace each other, screen objects that enter, change and leave the
 * view's layers, and a parallax background that stops at its ends. Time passes by run.frame() and
 * run.frames(), so a star's update count can be compared with a number of frames. The first test
 * pairs end() with begin() and so leaves the fixture with a session, as it found it.
 */
#include "muvex/model/core/ScreenObject.h"
#include "muvex/view/MultiParallaxViewLayer.h"
#include "muvex/view/ViewLayer.h"
#include "tests/Near.h"
#include "tests/muvex/Play.h"

#include <gmock/gmock.h>

using namespace muvex;
using engine::Vec2;

namespace {

using SessionTest = Play;

// Counts its frames.
struct Star : ScreenObject {
    void update(float) override { ++frames; }
    int frames = 0;
};

}  // namespace

// Every part that is held by somebody else at the end would leave an error line, and with it fail the test.
TEST_F(SessionTest, ComesAndGoesAHundredTimesAndLeavesNothingBehind) {
    for (int i = 0; i < 100; ++i) {
        auto* star = autoreleased(new Star);
        star->init();
        // The counter belongs to a new star in each round, so one frame has to give exactly 1.
        star->hook().pos({10, 20}).view().updatable();
        run.frame();
        EXPECT_EQ(star->frames, 1);
        // star is a plain pointer that holds no reference, so its count is read before end() and
        // not after.
        end();
        EXPECT_EQ(GameplaySession::getInstance(), nullptr);
        begin();
    }
}

TEST_F(SessionTest, TheLatestSessionIsTheCurrentOneUntilAnotherIsChosen) {
    // Constructing a session is enough to make it the current one; nothing chooses it before the
    // check.
    const AtomicRef<GameplaySession*> second = autoreleased(
        new GameplaySession(nullptr, nullptr, nullptr, nullptr, nullptr, nullptr, nullptr, nullptr, nullptr, nullptr));
    EXPECT_EQ(GameplaySession::getInstance(), second.get());
    session->setInstanceForCurrent();
    EXPECT_EQ(GameplaySession::getInstance(), session.get());
}

TEST_F(SessionTest, AnObjectIsUpdatedOnceAFrameForAsLongAsItIsShown) {
    auto* view = session->getView();
    const AtomicRef<Star*> star = autoreleased(new Star);
    star->init();
    EXPECT_EQ(view->getViewLayerType(star), viewlayer::NONE);
    EXPECT_FALSE(view->tryRemoveScreenObject(star));

    // Asking several times must not add up: the three frames below give 3 updates, not 9.
    star->hook().view().updatable().updatable().updatableAgain();
    EXPECT_EQ(view->getViewLayerType(star), viewlayer::WORLD);
    run.frames(3);
    EXPECT_EQ(star->frames, 3);

    star->removeFromView();
    run.frames(3);
    EXPECT_EQ(star->frames, 3);
    // The one reference left is the test's own, so neither the view nor the updating still holds
    // the star.
    EXPECT_EQ(star->getReferenceCount(), 1u);

    ScreenObject* shown[] = {ScreenObject::create(), ScreenObject::create(), ScreenObject::create()};
    for (const int layer : {0, 1, 2}) shown[layer]->hook().view(layer);
    view->reloadState();
    for (auto* object : shown) EXPECT_FALSE(object->hasParent());
}

TEST_F(SessionTest, AnObjectKeepsItsPlaceAndRotationWhenItChangesLayers) {
    auto* view = session->getView();
    // Turned, enlarged and shifted, the camera gives the world layer a transform of its own.
    // Without it, a switch that merely copied the local position could pass as well.
    view->getWorldLayer()->setCameraRotation(30);
    view->getWorldLayer()->setCameraScale(2);
    view->getWorldLayer()->setCenterPosition({-15, 40});
    ScreenObject* star = ScreenObject::create();
    star->setRotation(20);
    star->hook().pos({12, 34}).view();
    const Vec2 place = star->convertToWorldSpaceAR({});
    for (const int type : {1, 0, 2}) {
        view->switchViewLayer(star, type);
        EXPECT_EQ(view->getViewLayerType(star), type);
        expectNear(star->convertToWorldSpaceAR({}), place);
        // 20 degrees of its own and 30 of the camera make 50 in world space, and this sum has to
        // survive each switch.
        EXPECT_NEAR(star->convertRotationToWorldSpace(0), 50, 0.01f);
        EXPECT_NEAR(star->convertRotationToNodeSpace(50), 0, 0.01f);
    }
    // The last switch, to layer 2, ends where the layer itself adds 30 again, so the star's own
    // share is back at 20.
    EXPECT_NEAR(star->getRotation(), 20, 0.01f);
}

TEST_F(SessionTest, BackgroundsGiveWayAtTheirOwnSpeedUntilTheyEnd) {
    run.allowError("Texture not loaded");  // a grey tile of any size does
    const AtomicRef<MultiParallaxViewLayer*> background = MultiParallaxViewLayer::create();
    auto* strip = background->addLayer("hills.png", 0.5f, 0, 0.5f);
    // The scaled strip has to cover 480 units both ways; the missing tenth leaves room for float
    // rounding.
    EXPECT_GE(strip->getContentSize().width * strip->getScale(), 479.9f);
    EXPECT_GE(strip->getContentSize().height * strip->getScale(), 479.9f);

    float heard = 0;
    background->addAdvanceListener([&](float distance) { heard += distance; });
    const Vec2 start = strip->getPosition();
    background->advanceX(1000);
    // 1000 is meant to be more than the strip can give. A strip 480 units wide, for example, moves
    // 480 / 2 - 160 = 80 units and then stops.
    EXPECT_NEAR(strip->getPositionX() - start.x, strip->getContentSize().width * strip->getScale() / 2 - 160, 0.1f);
    background->advanceY(1000);
    EXPECT_NEAR(strip->getPositionY(), 0, 0.1f) << "its lower edge stops at the screen's";
    // Both calls ask for 1000, yet the listener's sum is 1000 and not 2000.
    EXPECT_EQ(heard, 1000);
    background->reset();
    expectNear(strip->getPosition(), start);
    background->removeAllLayers();
}
