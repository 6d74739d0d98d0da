/*
 * Checks the loading scene, the wipes between scenes and the loading of further sheets, by time,
 * by touch and by stored pictures. A wipe covers the scene with a child named "transition", swaps
 * what is underneath while nothing of it can be seen, then clears and removes itself. Pictures are
 * read on another thread, so those waits go through runUntil(), while animations are measured with
 * wait() from a known start.
 */
#include "engine/files/Files.h"
#include "engine/render/Renderer.h"
#include "engine/render/SpriteFrame.h"
#include "engine/scene/Sprite.h"
#include "muvex/model/core/vars/Cancellable.h"
#include "muvex/utils/TimerUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "pelkin/BackgroundEffect.h"
#include "pelkin/LoadingScene.h"
#include "pelkin/SheetLoader.h"
#include "tests/Patience.h"
#include "tests/Picture.h"
#include "tests/components/OneFrameSheet.h"
#include "tests/muvex/MeasuredStage.h"

#include <gmock/gmock.h>

using namespace muvex;
using engine::ColorRgb;
using engine::ColorRgba;
using engine::Node;
using engine::Vec2;
using pelkin::LoadingScene;

namespace {

struct LoadingSceneTest : MeasuredStage {
    LoadingSceneTest() {
        engine::Files::get().setSearchPaths({"quorvel"});
        // The callback of the first test expects to find this frame, so the sheet must be there
        // before a loading scene is created.
        writeSheet("spritesheet/block0", "dot");
    }

    static bool knows(const std::string& frame) { return engine::SpriteFrameCache::get().find(frame) != nullptr; }
    // Pictures are read on another thread, which has all the time that it needs.
    bool runUntil(const std::function<bool()>& condition) {
        return waitPatiently(condition, [this] { run.frame(); });
    }
    Node* cover() { return scene->getChildByName("transition"); }
};

}  // namespace

TEST_F(LoadingSceneTest, TheFirstSceneHandsOverUnderAWhiteWipe) {
    int loaded = 0;
    auto* loading = LoadingScene::create(
        [&] {
            ++loaded;
            EXPECT_TRUE(knows("dot"));
            EXPECT_TRUE(LoadingScene::isTransitioning());
        },
        0xEDCF1A, 0xEE2D6B, true);
    loading->setName("loading");
    scene->addChild(loading);
    wait(0.3f);
    expectPicture(run.picture(), "loading-scene");

    ASSERT_TRUE(runUntil([] { return LoadingScene::isTransitioning(); }));
    // Measured from the start of the wipe and not of the loading, whose length varies, so that the
    // picture can be compared.
    wait(0.35f);
    expectPicture(run.picture(), "loading-wipe");
    ASSERT_TRUE(run.runUntil([&] { return loaded > 0; }, 60));
    EXPECT_FALSE(scene->getChildByName("loading"));
    wait(1);
    EXPECT_FALSE(LoadingScene::isTransitioning());
    EXPECT_EQ(loaded, 1);
}

TEST_F(LoadingSceneTest, TheBackdropsPulsingTilesAreDrawnInOneCall) {
    auto* backdrop = autoreleased(new pelkin::BackgroundEffect);
    backdrop->init("intro/bgEffectTile.png");
    scene->addChild(backdrop);
    for (int look = 0; look < 10; ++look) {
        wait(0.1f);
        // Taking the picture draws the scene, so the count read next belongs to this look and not
        // to an earlier frame.
        run.picture();
        EXPECT_EQ(engine::Renderer::get().getDrawCalls(), 1);
    }
}

TEST_F(LoadingSceneTest, AWipeTakesTheOldScreenAwayWhileNothingCanBeSeenOrTouched) {
    int taps = 0;
    // Held by a reference, since the callback asks for its parent after the wipe has taken it
    // away.
    const AtomicRef<Node*> old = nodehelper::newnode()->init()->size({320, 480})->zorder(1500)->add(scene)->get();
    buttonhelper::set(old);
    buttonhelper::callback([&] { ++taps; })->registertouch();
    bool covered = false;
    LoadingScene::transitionOutAndCallFunc(old, [&] { covered = !old->getParent(); }, 0, ColorRgb::WHITE, {1, 0});
    // The cover takes the old screen's order of 1500 instead of the 1000 seen in the next test, or
    // the old screen would be drawn over it.
    EXPECT_EQ(cover()->getLocalZOrder(), 1500);
    run.tap({160, 240});
    EXPECT_EQ(taps, 0);
    // The swap falls between 0.3 and 0.45, the end of the cover between 0.95 and 1.1.
    wait(0.3f);
    EXPECT_FALSE(covered);
    wait(0.15f);
    EXPECT_TRUE(covered);
    wait(0.5f);
    EXPECT_TRUE(cover());
    wait(0.15f);
    EXPECT_FALSE(cover());
}

TEST_F(LoadingSceneTest, APanelStandsOnACoverUntilItIsCancelled) {
    AtomicRef<Cancellable*> handle;
    const auto build = [&](Node* on, Cancellable* given) {
        handle = given;
        primitivehelper::newprimitive()->fillcolor({1, 1, 1, 1})->drawfillsquare({60, 140, 200, 200})->add(on);
    };
    primitivehelper::newprimitive()->fillcolor(colorhelper::from(0xB7DAE8));
    primitivehelper::helper()->drawfillsquare({0, 0, 320, 480})->add(scene);

    LoadingScene::fade(build, 0, ColorRgba(0, 0, 0, 128), nullptr,
                       [](Node* fresh) { EXPECT_FALSE(fresh->getParent()); });
    EXPECT_EQ(cover()->getLocalZOrder(), 1000);
    wait(1);
    ASSERT_TRUE(handle);
    expectPicture(run.picture(), "panel-on-cover");
    // The first call does the work and says so; a second finds nothing left to do.
    EXPECT_TRUE(handle->cancel());
    EXPECT_FALSE(handle->cancel());
    wait(0.7f);
    EXPECT_FALSE(cover());

    // Below a parent of its own it isn't a change of scenes. It may go with that parent.
    Node* parent = Node::create();
    scene->addChild(parent);
    LoadingScene::fade(build, 0, ColorRgba(0, 0, 0, 128), parent);
    EXPECT_FALSE(LoadingScene::isTransitioning());
    wait(1);
    parent->removeFromParent();
    run.frame();
    EXPECT_FALSE(handle->cancel()) << "there is nothing left to clear away";
}

TEST_F(LoadingSceneTest, FurtherSheetsAreLoadedOnceForAllWhoWait) {
    writeSheet("sheets/a", "a");
    writeSheet("sheets/b", "b");
    // The missing sheet stands in the middle, so that "b" shows that loading goes on after a
    // failure.
    pelkin::SheetsOnDemand sheets({"sheets/a", "sheets/none", "sheets/b"});
    run.allowError("sheets/none");
    int calls = 0;
    const auto count = [&] { ++calls; };
    sheets.load(ColorRgb::RED, count);
    sheets.load(ColorRgb::RED, count);
    EXPECT_EQ(scene->getChildrenCount(), 1u) << "one moving figure";
    ASSERT_TRUE(runUntil([&] { return calls > 0; }));
    // Two requests share one load and are answered in the same frame. The third, made when
    // everything is there, is answered before load() returns.
    EXPECT_EQ(calls, 2);
    EXPECT_TRUE(knows("a") && knows("b"));
    sheets.load(ColorRgb::RED, count);
    EXPECT_EQ(calls, 3);
    wait(0.5f);
    EXPECT_EQ(scene->getChildrenCount(), 0u);
}
