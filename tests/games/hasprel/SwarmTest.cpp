/*
 * Runs the swarm frame by frame and checks positions, headings and speeds in the model, and the
 * touch marker and drawing order in the nodes. open() must succeed first, since discs() and
 * topSpeed() read a model that may not exist right after the start.
 */
#include "hasprel/Mvc.h"
#include "tests/Game.h"

namespace {

using engine::Vec2;
using hasprel::Mvc;

struct Swarm : GameTest {
    Swarm() : GameTest("hasprel") {}

    bool open() {
        return start() && until([] { return Mvc::model() != nullptr; });
    }
    static const auto& discs() { return Mvc::model()->getVehicles(); }
    static float topSpeed() { return std::ranges::max(discs(), {}, &steering::Vehicle::speed)->speed(); }
};

TEST_F(Swarm, TwentySetOffUpwardsSpreadAndComeBackInAtTheOtherEdge) {
    settings.width = 270;
    settings.height = 540;  // 240 by 480 units, which is 12 by 24 of theirs
    ASSERT_TRUE(open());
    ASSERT_EQ(discs().size(), 20u);
    run().frames(4);
    // Within about 18 degrees of straight up from the centre: at z = 3, x must stay below 1 either
    // way.
    for (const auto* disc : discs()) EXPECT_GT(disc->position().z, 3 * std::abs(disc->position().x));

    int wraps = 0;
    for (int frame = 0; frame < 3600; ++frame) {
        const steering::Vec3 before = discs()[0]->position(), heading = discs()[0]->forward();
        run().frame();
        // The field is 12 by 24 and the discs are slow, so a jump of more than 10 in one frame can
        // only be a wrap to the opposite edge. The heading must survive it.
        if (discs()[0]->position().distance(before) > 10) {
            ++wraps;
            EXPECT_GT(discs()[0]->forward().dot(heading), 0.9f);
        }
        for (const auto* disc : discs()) {
            const auto [x, y, z] = disc->position();
            ASSERT_TRUE(std::abs(x) <= 6.001f && y == 0 && std::abs(z) <= 12.001f);
        }
    }
    EXPECT_GT(wraps, 0);
    EXPECT_NEAR(topSpeed(), 0.5f, 0.001f);
    int overlapping = 0;
    for (auto* disc : discs()) overlapping += disc->steerToAvoidCloseNeighbors(-0.3f, discs()) != steering::Vec3::zero;
    EXPECT_LE(overlapping, 4);
}

TEST_F(Swarm, TheGreenDotIsUnderTheFingerUntilThatIsLiftedOrTakenAway) {
    ASSERT_TRUE(open());
    seconds(2);
    // A finger doubles the top speed from 0.5 to 1; lifting it and losing it to the background
    // must both undo that within three frames.
    for (const bool lifted : {true, false}) {
        run().press({50, 400});
        run().move({250, 100}, 60);
        EXPECT_LT(find("marker")->convertToWorldSpace({}).distance({250, 100}), 0.01f);
        EXPECT_NEAR(topSpeed(), 1, 0.001f);

        lifted ? run().release() : run().background(5);
        run().frames(3);
        EXPECT_FALSE(find("marker"));
        EXPECT_LE(topSpeed(), 0.501f);
    }
}

TEST_F(Swarm, ThePitchLiesUnderTheDiscs) {
    ASSERT_TRUE(open());
    ASSERT_TRUE(call("soccer"));
    EXPECT_LT(find("pitch")->getLocalZOrder(), find("disc")->getLocalZOrder());
}

}  // namespace
