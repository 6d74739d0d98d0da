#include "SausageGame.h"

namespace dranbe {
namespace {

struct AfterTheHit : SausageGame {
    bool replay(const std::string& name, int screen = 0) {
        flings.chooseScreen(screen);
        begin();
        return flings.replay(name, model::LevelRecorder::loadFromFiles(name).at(screen));
    }
    static model::Obstacle* obstacle(const std::string& name) { return level()->levelHelper.getObstacle(name); }
};

TEST_F(AfterTheHit, TheHandTakesTheLidAlongAndLeavesTheTray) {
    ASSERT_TRUE(replay("levelTray"));
    const auto gap = [] {
        return b2Distance(obstacle("tray")->body->GetPosition(), obstacle("trayLid")->body->GetPosition());
    };
    EXPECT_LT(gap(), 0.6f);
    seconds(2);  // until the praise takes touches
    flings.touch();
    seconds(1.5f);
    EXPECT_GT(gap(), 2);
    EXPECT_GT(obstacle("tray")->body->GetPosition().x, 0);
}

TEST_F(AfterTheHit, TheBurnedHandIsNoLargerAndNoSmallerThanTheWholeOne) {
    for (int screen = 0; screen < Flings::SCREENS; ++screen) {
        ASSERT_TRUE(replay("levelCannon", screen));
        // The picture with the long sleeve is 5.25 m wide.
        EXPECT_NEAR(b2::toMeters(muvex::nodehelper::width(model::stage()->getSausagePinNode())), 5.25f, 0.05f);
    }
}

}  // namespace
}  // namespace dranbe
