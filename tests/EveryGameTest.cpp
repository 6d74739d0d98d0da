/*
 * Runs one set of tests for each game name that gameNames() yields. The fixture is the player as
 * well: it starts the game with the name as its parameter, and a pilot made for that name steers
 * it. The EveryGame tests demand that the game succeeds, while those of SharedHabits skip when the
 * pilot can't bring it to the state they need. The random test does without a pilot and changes
 * the settings before start().
 */
#include "engine/app/Director.h"
#include "games/GameList.h"
#include "tests/Game.h"

#include <random>

// What every game must do. This file is part of each game's test program.
namespace {

using engine::Vec2;

class EveryGame : public GameTest, public testing::WithParamInterface<std::string> {
protected:
    EveryGame() : GameTest(GetParam()) {}
};

TEST_P(EveryGame, ItsPilotReachesTheGoalAndFindsTheProgressAfterARestart) {
    const auto pilot = pilots::Pilot::of(GetParam(), *this);
    ASSERT_TRUE(pilot) << "it has no pilot";
    ASSERT_TRUE(start());
    ASSERT_TRUE(pilot->reachGoal());
    ASSERT_TRUE(pilot->playOn());
    // The pilot object lives through both starts; it is the game that begins anew.
    ASSERT_TRUE(start());
    EXPECT_TRUE(pilot->findsProgress());
}

// The habits that all games share; Classes/HABITS.md says more. A game without runs, without a pause or with nothing to
// keep is skipped.
class SharedHabits : public EveryGame {
protected:
    // Has to come first in a test that uses isPaused(), because pilot is null until then. False
    // means skip: no pilot, no name for the pause, or a play that didn't begin.
    bool beginsPlay() {
        pilot = pilots::Pilot::of(GetParam(), *this);
        return pilot && !pilot->pauseName().empty() && pilot->beginPlay();
    }
    bool isPaused() const { return find(pilot->pauseName()); }
    void tapEverywhere() {  // with a finger for each place
        const auto screen = engine::Director::get().getView()->getVisibleRect();
        for (int finger = 0; finger < 81; ++finger) {
            // A grid of 9 by 9, from one tenth to nine tenths of each side: finger 0 lands at (1,
            // 1) tenths, finger 40 in the middle at (5, 5).
            const engine::Vec2 place(1 + float(finger / 9), 1 + float(finger % 9));
            run().press(screen.origin + engine::Vec2(screen.size) * place / 10, 1 + finger);
            run().release(1 + finger);
        }
    }

    std::unique_ptr<pilots::Pilot> pilot;
};

TEST_P(SharedHabits, TheBackKeyOpensThePauseAndClosesIt) {
    if (!beginsPlay()) GTEST_SKIP();
    back();
    ASSERT_TRUE(untilShown(pilot->pauseName(), 1));
    // Taps while the pause is still arriving must not close it. A pause that answers at once is
    // spared them, since a tap could rightly hit one of its buttons.
    if (!pilot->pauseAnswersAtOnce()) tapEverywhere();
    seconds(1.5f);
    EXPECT_TRUE(isPaused()) << "it was tapped away before it had arrived";
    pilot->playOnAfterPause();
    EXPECT_TRUE(untilGone(pilot->pauseName(), 2));
}

TEST_P(SharedHabits, WhoComesBackFindsThePlayGoingOn) {
    if (!beginsPlay()) GTEST_SKIP();
    const auto before = run().picture().pixels;
    run().background(60);
    EXPECT_EQ(isPaused(), GetParam() == "fennoway") << "only the quilt opens its pause";
    seconds(1);
    EXPECT_EQ(isPaused(), GetParam() == "fennoway");
    EXPECT_TRUE(run().picture().pixels != before);
}

TEST_P(SharedHabits, WhatIsWonIsKeptAtOnce) {
    const auto winner = pilots::Pilot::of(GetParam(), *this);
    if (!winner || !winner->winFirst()) GTEST_SKIP();
    // No waiting between the win and this start: a game that puts off its saving fails here.
    ASSERT_TRUE(start());
    EXPECT_TRUE(winner->findsFirstWin());
}

TEST_P(EveryGame, SurvivesAMinuteOfRandomTouchesOnATallPhone) {
    const bool landscape = settings.width > settings.height;
    settings.width = landscape ? 1170 : 540;
    settings.height = landscape ? 540 : 1170;
    ASSERT_TRUE(start());

    // The fixed seed and the plain remainder give the same touches in each run; a standard
    // distribution could differ between libraries.
    std::mt19937 chance(7);
    const auto upTo = [&](int most) { return int(chance() % unsigned(most)); };
    const auto somewhere = [&] {
        const auto visible = engine::Director::get().getView()->getVisibleRect();
        const float x = float(upTo(1000)), y = float(upTo(1000));
        return visible.origin + Vec2(visible.size) * Vec2(x, y) / 1000;
    };
    // Counted by a callback, so that frames which pass inside a tap or a drag count as well.
    int frames = 0;
    run().afterEachFrame([&](double) { ++frames; });
    while (frames < 60 * 60 && !run().hasEnded()) {
        const int whim = upTo(100);
        const Vec2 from = somewhere(), to = somewhere();
        if (whim < 60)
            tap(from);
        else if (whim < 94)
            drag(from, to, 1 + upTo(30));
        else if (whim < 96)
            run().background(float(upTo(100)));
        else if (whim < 98)
            run().picture();
        else if (frames > 50 * 60)
            back();  // late, since it may end the game
        run().frames(upTo(20));
    }
    // The callback holds a reference to the local frames, and TearDown() still has the run to end
    // after that is gone.
    run().afterEachFrame({});
    EXPECT_GT(frames, 50 * 60) << "it has ended by itself";
}

// Without a game that is in this program only because another one stands on it: it has a program of its own.
std::vector<std::string> gameNames() {
    std::vector<std::string> names;
    for (const auto& game : games::all()) names.push_back(game.name);
    // A second pass, because a root may be listed before or after the game that names it.
    for (const auto& game : games::all())
        for (const auto& root : game.furtherRoots) std::erase(names, root);
    return names;
}

std::string titleOf(const testing::TestParamInfo<std::string>& game) {
    std::string name = game.param;
    // Test names take only letters, digits and underscores: "a-b" becomes "a_b".
    std::ranges::replace(name, '-', '_');
    return name;
}

INSTANTIATE_TEST_SUITE_P(, EveryGame, testing::ValuesIn(gameNames()), titleOf);
// A derived fixture doesn't inherit the tests of its base, so each suite needs its own line.
INSTANTIATE_TEST_SUITE_P(, SharedHabits, testing::ValuesIn(gameNames()), titleOf);

}  // namespace
