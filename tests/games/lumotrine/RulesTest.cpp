/*
 * Tests the rules for levels, streaks and speed on plain objects, without starting the game. Time
 * is passed in through advance() and counters are set by hand, so the limits can be tried on both
 * sides.
 */
#include "lumotrine/model/ball/ComboStreak.h"
#include "lumotrine/model/levels/LevelStateTracker.h"
#include "wires/model/player/SpeedBoost.h"

#include <gtest/gtest.h>

#include <set>

namespace lumotrine {

namespace {

TEST(Levels, EachNamesItsGoalAndIsWonByThatAlone) {
    struct Case {
        int index;
        const char* text;
        int LevelStateTracker::*counter;
        int needed;
        std::set<int> bombs;
    };
    for (const Case& level : std::vector<Case>{
             {0, "Dunk 5 times", &LevelStateTracker::dunks, 5, {0}},
             {1, "Dunk 5 times", &LevelStateTracker::dunks, 5, {1}},
             {7, "Get a score of 8", &LevelStateTracker::score, 8, {1}},
             {10, "Burn 1 hoop", &LevelStateTracker::hoopsBurned, 1, {1}},
             {38, "Burn 5 hoops", &LevelStateTracker::hoopsBurned, 5, {2, 3}},
         }) {
        SCOPED_TRACE(level.index);
        // The counters start at 99, so the goal would seem met at once if a wrong one were looked
        // at. The one that matters is then set one short, 4 of 5 for the first level, and after
        // that to the full number.
        LevelStateTracker run{Level::at(level.index), 99, 99, 99};
        EXPECT_EQ(run.level.getGoalText(), level.text);
        run.*level.counter = level.needed - 1;
        EXPECT_FALSE(run.isComplete());
        run.*level.counter = level.needed;
        EXPECT_TRUE(run.isComplete());

        std::set<int> bombs;
        for (int wire = 0; wire < 50; ++wire) bombs.insert(run.level.drawOwlCount());
        EXPECT_EQ(bombs, level.bombs);
    }
}

TEST(Levels, BehindTheLastOneGoalsAreDrawnAndMostlyDunks) {
    int dunks = 0, burns = 0;
    // The goal is drawn at random, so the shares are checked with room to spare: about 600 dunk
    // goals and 200 burn goals in 1000 draws.
    for (int i = 0; i < 1000; ++i) {
        const Level level = Level::at(39);
        dunks += level.goal == Level::Goal::Dunks;
        burns += level.goal == Level::Goal::Burn;
        ASSERT_NEAR(level.energyDrainSeconds, 5, 1);
        ASSERT_EQ(level.drawOwlCount(), 3);
    }
    EXPECT_NEAR(dunks, 600, 80);
    EXPECT_NEAR(burns, 200, 70);
}

TEST(Streak, ATouchOfTheWireHalvesTheTimeForTheNextDunk) {
    // Exactly on the limit still counts: 2 seconds after a touch, 4 without one. The first dunk
    // only opens a streak, hence the length of 0.
    for (const auto& [seconds, touched, goesOn] :
         {std::tuple{2.0f, true, true}, {2.01f, true, false}, {4.0f, false, true}, {4.01f, false, false}}) {
        ComboStreak streak;
        streak.dunk();
        EXPECT_EQ(streak.getLength(), 0);
        if (touched) streak.touchWire();
        streak.advance(seconds);
        streak.dunk();
        EXPECT_EQ(streak.getLength(), goesOn ? 1 : 0) << seconds;
    }
}

TEST(Boost, OnlyQuickHopsSpeedTheBallUpAndNotWithoutEnd) {
    const auto scaleAfterHops = [](int hops, float apart) {
        wires::SpeedBoost boost;
        for (int i = 0; i < hops; ++i) {
            boost.advance(apart);
            boost.hop(0.5f);
        }
        return boost.getScale();
    };
    // Half a second between hops is already too long and leaves the scale at 1.
    EXPECT_EQ(scaleAfterHops(5, 0.5f), 1);
    EXPECT_EQ(scaleAfterHops(2, 0.499f), 2.25f);
    EXPECT_EQ(scaleAfterHops(30, 0), 8.5f);
}

}  // namespace

}  // namespace lumotrine
