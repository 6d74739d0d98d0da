/*
 * Plays recorded attempts and then lets the game run on, to check what becomes of the sausage, the
 * things around it, the picture and the hand after a hit. The replay helper sets up the screen,
 * starts the game and plays the attempt; a test then advances time and reads positions from the
 * physics bodies. Those are in metres while nodes use the picture's units, so comparisons convert
 * one side first. Two tests need no hit: they complete the level by hand, to have the sausage
 * exactly where they want it.
 */
#include "SausageGame.h"

#include <algorithm>

namespace dranbe {
namespace {

struct AfterTheHit : SausageGame {
    // One index picks both the screen and the attempt, because recordings are kept one per screen.
    // at() throws if there is none for that index.
    bool replay(const std::string& name, int screen = 0) {
        flings.chooseScreen(screen);
        begin();
        return flings.replay(name, model::LevelRecorder::loadFromFiles(name).at(screen));
    }
    static model::Obstacle* obstacle(const std::string& name) { return level()->levelHelper.getObstacle(name); }

    // Between the sausage's middle line and its spike, in radii of the sausage.
    static float gapToSpike() {
        const model::Sausage* sausage = level()->getPin()->getReleasedSausage();
        const model::SausageSpike* spike =
            *std::ranges::find_if(level()->getSpikes(), [](const auto& each) { return each->taken; });
        const Vec2 line = spike->getSpikeLine();
        float gap = INFINITY;
        for (const b2Body* body : sausage->getBodies()) {
            const Vec2 place = b2::fromMeters(body->GetPosition() - spike->body->GetPosition());
            // The clamp keeps the nearest point on the spike itself. With a line of (0, -20), a
            // body at (3, -5) gives 100 / 400 = 0.25, so it is measured to (0, -5) and is 3 away;
            // a body at (3, 5) is measured to the spike's start.
            gap = std::min(gap, place.distance(line * std::clamp(place.dot(line) / line.dot(line), 0.0f, 1.0f)));
        }
        return gap / sausage->getRadius();
    }
};

TEST_F(AfterTheHit, TheSausageStaysOnASpikeThatTurns) {
    begin();
    for (const char* name : {"levelTumbleweed", "levelAcorn", "levelClock"}) {
        const auto attempt = model::LevelRecorder::loadFromFiles(name).at(0);
        ASSERT_TRUE(flings.loadAfresh(name, attempt.seed) && flings.play(attempt.steps)) << name;
        float widest = 0;
        // Twelve looks, a quarter of a second apart, cover three seconds of turning. The widest
        // gap is kept, so a sausage that slips and comes back still fails.
        for (int look = 0; look < 12; ++look) {
            seconds(0.25f);
            widest = std::max(widest, gapToSpike());
        }
        EXPECT_LT(widest, 1.5f) << name;
    }
}

TEST_F(AfterTheHit, TheSausageIsInThePictureWhereverItWasCarried) {
    begin();
    for (const char* name : {"levelBees", "levelChess", "levelDuck", "levelUnicycle", "levelBalloon", "levelFish",
                             "levelSpinningTop", "levelTumbleweed", "levelPhone", "levelRobot"}) {
        ASSERT_TRUE(flings.replay(name, model::LevelRecorder::loadFromFiles(name).at(0))) << name;
        seconds(1.5f);
        const b2Body* sausage = level()->getPin()->getReleasedSausage()->getBodies().front();
        const Vec2 place =
            model::display()->getWorldNode()->convertToWorldSpace(b2::fromMeters(sausage->GetPosition()));
        // As a fraction of the picture, so that one unit rectangle serves for whatever size it
        // has: a place 120 into a width of 480 gives 0.25.
        const Vec2 share =
            (place - muvex::nodehelper::vo) * Vec2(1 / muvex::nodehelper::vs.width, 1 / muvex::nodehelper::vs.height);
        EXPECT_TRUE(engine::Rect(0, 0, 1, 1).containsPoint(share)) << name << share.x << ", " << share.y;
    }
}

TEST_F(AfterTheHit, WhatIsThrownUpWithTheSausageStaysNearThePicture) {
    for (const char* name : {"levelAcorn", "levelHat"}) {
        ASSERT_TRUE(replay(name)) << name;
        const b2Body* sausage = level()->getPin()->getReleasedSausage()->getBodies().front();
        const float screen = b2::toMeters(muvex::nodehelper::vs.height);
        float highest = 0;
        for (int look = 0; look < 100; ++look) {
            seconds(0.1f);
            // Counted in picture heights above the world's zero, over ten seconds in total.
            highest = std::max(highest, sausage->GetPosition().y / screen);
        }
        EXPECT_LT(highest, 1.6f) << name;
    }
}

TEST_F(AfterTheHit, TheBackdropFillsTheScreenOnTheWayToTheWinner) {
    for (const char* name : {"levelHammer", "levelKey"}) {
        ASSERT_TRUE(replay(name)) << name;
        const Node* world = model::display()->getWorldNode();
        const float left = muvex::nodehelper::vo.x, right = left + muvex::nodehelper::vs.width;
        for (int frame = 0; frame < 60; ++frame) {
            // Asked for anew on each of the 60 frames and compared before the frame runs, so the
            // first look is at the moment of the hit. One unit of tolerance absorbs rounding.
            const engine::Rect backdrop = level()->levelHelper.getObstacleNode("backdrop")->getBoundingBox();
            EXPECT_LT(world->convertToWorldSpace({backdrop.getMinX(), 0}).x, left + 1) << name << frame;
            EXPECT_GT(world->convertToWorldSpace({backdrop.getMaxX(), 0}).x, right - 1) << name << frame;
            run().frame();
        }
    }
}

TEST_F(AfterTheHit, TheHandTakesTheSausageAwayPastWhateverStandsThere) {
    for (const char* name : {"levelPineapple", "levelWindMill"}) {  // which goes on turning
        ASSERT_TRUE(replay(name)) << name;
        seconds(2);  // until the praise takes touches
        flings.touch();
        const auto& bodies = level()->getPin()->getReleasedSausage()->getBodies();
        const float left = -b2::toMeters(muvex::nodehelper::vs.width / 2);
        // Runs at each poll, so the check for one piece is made all along the way. Only the last
        // body decides about being away, as it is the one that trails.
        const auto isAway = [&] {
            EXPECT_LT(b2Distance(bodies.front()->GetPosition(), bodies.back()->GetPosition()), 1.2f) << "in one piece";
            return bodies.back()->GetPosition().x < left;
        };
        EXPECT_TRUE(until(isAway, 1.9f)) << name;
    }
}

TEST_F(AfterTheHit, TheHandStaysAwayWhereTheSausageHasLeftThePicture) {
    begin();
    seconds(1.2f);
    flings.touch();
    // With nothing left to touch, the sausage drops past whatever would have held it in the
    // picture.
    for (b2Body* body : level()->getPin()->getReleasedSausage()->getBodies()) b2::FILTER.setContactOnlyWith(body, {});
    level()->completeLevel(true);
    ASSERT_TRUE(untilShown("levelComplete"));
    seconds(1);
    flings.touch();
    seconds(1);
    EXPECT_TRUE(level()->getPin()->isHidden());
}

TEST_F(AfterTheHit, TheHandComesForASausageThatIsHalfInThePicture) {
    begin();
    seconds(1.2f);
    flings.touch();
    level()->completeLevel(true);
    ASSERT_TRUE(untilShown("levelComplete"));
    seconds(1);
    const Vec2 right = muvex::nodehelper::vo + Vec2(muvex::nodehelper::vs) * Vec2(1, 0.5f);
    // The first body lies 0.2 m beyond the right edge and each next one 0.04 m further left, so
    // the sixth is on the edge and those after it are inside.
    b2Vec2 place = b2::toMeters(model::display()->getWorldNode()->convertToNodeSpace(right)) + b2Vec2(0.2f, 0);
    for (b2Body* body : level()->getPin()->getReleasedSausage()->getBodies()) {
        engine::physics::setTransform(body, place, 0);
        place.x -= 0.04f;
    }
    flings.touch();
    seconds(0.3f);
    EXPECT_FALSE(level()->getPin()->isHidden());
}

TEST_F(AfterTheHit, TheHandTakesTheLidAlongAndLeavesTheTray) {
    ASSERT_TRUE(replay("levelTray"));
    const auto gap = [] {
        return b2Distance(obstacle("tray")->body->GetPosition(), obstacle("trayLid")->body->GetPosition());
    };
    EXPECT_LT(gap(), 0.6f);
    seconds(2);  // until the praise takes touches
    flings.touch();
    // The distance can only grow like this if one of the two is carried off; the check below tells
    // that it wasn't the tray.
    EXPECT_TRUE(until([&] { return gap() > 2; }, 3));
    EXPECT_GT(obstacle("tray")->body->GetPosition().x, 0);
}

TEST_F(AfterTheHit, TheBurnedHandIsNoLargerAndNoSmallerThanTheWholeOne) {
    for (int screen = 0; screen < Flings::SCREENS; ++screen) {
        // Each screen has its own recording and its own scale, which is why the width is compared
        // in metres.
        ASSERT_TRUE(replay("levelCannon", screen));
        // The picture with the long sleeve is 5.25 m wide.
        EXPECT_NEAR(b2::toMeters(muvex::nodehelper::width(model::display()->getSausagePinNode())), 5.25f, 0.05f);
    }
}

}  // namespace
}  // namespace dranbe
