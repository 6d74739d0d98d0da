/*
 * Starts the sandbox and checks how its picture fits the screen and how its physics world starts
 * and stops. The first test launches the game once for each screen size, the second uses one
 * launch throughout.
 */
#include "engine/app/Director.h"
#include "sandbox/Mvc.h"
#include "tests/Game.h"

namespace pelkin {
namespace {

struct Sandbox : GameTest {
    Sandbox() : GameTest("pelkin") {}
};

TEST_F(Sandbox, TheLollyIsInTheMiddleOfEveryScreenWhateverItsContentScale) {
    const struct {
        int width, height;
        float contentScale;
    } screens[] = {{320, 480, 1}, {768, 1024, 2.1333334f}, {540, 1170, 4.2666667f}};
    // The content scale isn't simply the ratio of the heights: 1170 / 480 is about 2.44, yet 4.27
    // is expected. The lolly's centre stays at (160, 240) all the same.
    for (const auto& [width, height, contentScale] : screens) {
        settings.width = width;
        settings.height = height;
        ASSERT_TRUE(start());
        ASSERT_TRUE(untilShown("lolly"));
        const engine::Rect visible = engine::Director::get().getView()->getVisibleRect();
        EXPECT_FLOAT_EQ(engine::Director::get().getContentScaleFactor(), contentScale);
        EXPECT_LT(centreOf(find("lolly")).distance({160, 240}), 0.01f);
        EXPECT_NEAR(find("lolly")->getBoundingBox().size.width, 0.3f * visible.size.width, 0.01f);
    }
}

TEST_F(Sandbox, TheKnobStandsStillUntilTheWorldRunsAndThenAWallStopsIt) {
    ASSERT_TRUE(start());
    ASSERT_TRUE(untilShown("lolly"));
    model::Knob* knob = Mvc::model()->getKnob();
    model::Wall wall({200, -300}, {200, 300});
    wall.createBody(Mvc::model()->getCollisionWorld());
    // The velocity is given while the world stands still, so it takes effect only after
    // setRunning.
    knob->getBody()->SetLinearVelocity({5, 0});
    seconds(1);
    EXPECT_EQ(knob->getPosition(), engine::Vec2());

    Mvc::model()->getCollisionWorld()->setRunning(true, nullptr, Mvc::model()->getLoop());
    seconds(3);
    // The knob comes from x = 0 and stops with its middle 96 units short of the wall, at 104.
    EXPECT_NEAR(knob->getPosition().x, 200 - 96, 1);
}

}  // namespace
}  // namespace pelkin
