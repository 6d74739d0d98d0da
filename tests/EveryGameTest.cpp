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
    ASSERT_TRUE(start());
    EXPECT_TRUE(pilot->findsProgress());
}

TEST_P(EveryGame, SurvivesAMinuteOfRandomTouchesOnATallPhone) {
    const bool landscape = settings.width > settings.height;
    settings.width = landscape ? 1170 : 540;
    settings.height = landscape ? 540 : 1170;
    ASSERT_TRUE(start());

    std::mt19937 chance(7);
    const auto upTo = [&](int most) { return int(chance() % unsigned(most)); };
    const auto somewhere = [&] {
        const auto visible = engine::Director::get().getView()->getVisibleRect();
        const float x = float(upTo(1000)), y = float(upTo(1000));
        return visible.origin + Vec2(visible.size) * Vec2(x, y) / 1000;
    };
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
    run().afterEachFrame({});
    EXPECT_GT(frames, 50 * 60) << "it has ended by itself";
}

// Without a game that is in this program only because another one stands on it: it has a program of its own.
std::vector<std::string> gameNames() {
    std::vector<std::string> names;
    for (const auto& game : games::all()) names.push_back(game.name);
    for (const auto& game : games::all())
        for (const auto& root : game.furtherRoots) std::erase(names, root);
    return names;
}

INSTANTIATE_TEST_SUITE_P(, EveryGame, testing::ValuesIn(gameNames()), [](const auto& game) {
    std::string name = game.param;
    std::ranges::replace(name, '-', '_');
    return name;
});

}  // namespace
