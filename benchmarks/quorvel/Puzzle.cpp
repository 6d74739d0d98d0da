/*
 * Measures the puzzle game as a whole without a window: the work until its first level takes
 * input, the speed of play after that, and the memory held after tours through its screens. Both
 * benchmarks start the game and run it until canBeTouched() holds, and give up without a figure if
 * it doesn't start or get there.
 */
#include "benchmarks/Benchmark.h"
#include "engine/app/Run.h"
#include "games/GameList.h"
#include "quorvel/QRVGameplaySession.h"
#include "quorvel/controller/QRVGameplayController.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/view/QRVGameplayScene.h"

#include <cstdio>
#include <string>

using namespace engine;

namespace {

// Asked repeatedly while the game starts, so a session or board that isn't there yet simply means
// no.
bool canBeTouched() {
    const auto* session = quorvel::QRVGameplaySession::getInstance();
    const auto* board = session ? session->getScene()->getMainGameBoard() : nullptr;
    return board && board->isInputEnabled();
}

Run::Settings settings() {
    Run::Settings settings = games::find("quorvel")->runSettings();
    settings.offscreen = true;
    return settings;
}

const Benchmark play("puzzle-play", [] {
    const auto start = Benchmark::Clock::now();
    Run run(settings());
    if (!run.start(games::find("quorvel")->make) || !run.runUntil(canBeTouched, 1200)) return;
    std::printf("puzzle: %.0f ms of work until the first level can be touched\n", Benchmark::millisSince(start));

    constexpr int SECONDS = 60;
    const auto played = Benchmark::Clock::now();
    run.frames(SECONDS * 60);
    // The 3600 frames stand for 60 seconds of play: if they take 600 ms, the figure is 100.
    std::printf("puzzle: a level runs %.0f times as fast as real time\n",
                SECONDS * 1000 / Benchmark::millisSince(played));
});

const Benchmark memory("puzzle-memory", [] {
    {
        // This run ends with its block, before the game's begins. What it leaves in memory counts
        // as the base, not as the game's.
        Run empty(settings());
        if (!empty.startEmpty()) return;
        empty.picture();
    }
    const double before = Benchmark::megabytes();
    Run run(settings());
    if (!run.start(games::find("quorvel")->make) || !run.runUntil(canBeTouched, 1200)) return;
    for (int tour = 1; tour <= 3; ++tour) {
        quorvel::QRVGameplaySession::getInstance()->getController()->runTest(0, 0);
        for (int i = 0; i < 28 * 5; ++i) {
            run.frames(29);
            run.picture();
        }
        std::printf("puzzle: %.0f MB more than an empty scene after tour %d through all screens\n",
                    Benchmark::megabytes() - before, tour);
    }
});

}  // namespace
