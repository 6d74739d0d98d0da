/*
 * Measures the puzzle's solver in two ways. The first benchmark runs a fixed number of steps on a
 * level without a solution and reports speed and allocations. The second searches the stages of
 * the level files to the end and sums up the ten levels that took the most steps. Both go through
 * a LevelRehearsal, which needs its stage laid before it can create a search.
 */
#include "benchmarks/Benchmark.h"
#include "engine/base/AutoreleasePool.h"
#include "engine/files/Files.h"
#include "engine/files/PropertyList.h"
#include "quorvel/model/editor/LevelRehearsal.h"
#include "quorvel/model/editor/LevelText.h"

#include <algorithm>
#include <cstdio>
#include <filesystem>

using namespace quorvel;

namespace {

// Far more ways than anybody can try, and none that leads to the end: the shape has one cell too many.
const Benchmark search("solver", [] {
    constexpr int STEPS = 1000000;
    std::string text = "level -size 14 stage -type simple_collective -offset 3 -build xxxx/xxxx/xxxx -piece x";
    for (const char* cell : {"3 3", "5 9", "6 4", "8 7", "10 3", "3 7", "10 10", "7 11", "4 5", "9 5"}) {
        text += std::string(" block -at ") + cell;
    }
    LevelRehearsal rehearsal(LevelText::read(text, "board")[0]);
    rehearsal.layStage(0);
    auto* search = rehearsal.createSearch();
    // A tenth of the steps runs before the clock and the allocation count start, so the search's
    // first growth isn't measured.
    search->search(STEPS / 10);
    const long before = Benchmark::allocations();
    const auto start = Benchmark::Clock::now();
    search->search(STEPS);
    const double millis = Benchmark::millisSince(start);
    // Steps per millisecond divided by 1000 are millions per second: 1000000 steps in 500 ms give
    // 2.
    std::printf("%.2f million places a second searched for ten loose blocks, with %.4f allocations each\n",
                STEPS / millis / 1000, static_cast<double>(Benchmark::allocations() - before) / STEPS);
});

const Benchmark levels("levels", [] {
    struct Searched {
        double millis;
        long steps;
        std::size_t solutions;
        std::string name;
    };
    std::vector<Searched> all;
    const auto assets = std::filesystem::canonical("/proc/self/exe").parent_path() / "../../assets";
    engine::Files::get().setAssetRoots({(assets / "quorvel").string()});
    for (int pack = 0; pack < 5; ++pack) {
        // Levels are numbered from 0 without gaps; the first missing file ends the pack.
        for (int number = 0;; ++number) {
            const std::string file = "levels/" + std::to_string(pack) + "/level" + std::to_string(number) + ".plist";
            if (!engine::Files::get().exists(file)) break;
            const auto level = engine::RefPtr<BoardGameLevelDefinition>::adopt(new BoardGameLevelDefinition);
            level->fromDict(engine::readPropertyList(file));
            LevelRehearsal rehearsal(level);
            Searched searched{0, 0, 0, std::to_string(pack) + "-" + std::to_string(number)};
            for (int stage = 0; stage < level->getBoardStageCount(); ++stage) {
                if (level->getBoardStage(stage)->isIterative() || !rehearsal.layStage(stage)) continue;
                // The time includes creating the search, but not reading the level or laying the
                // stage.
                const auto start = Benchmark::Clock::now();
                auto* search = rehearsal.createSearch();
                search->searchAll();
                searched.millis += Benchmark::millisSince(start);
                searched.steps += search->getSteps();
                searched.solutions += search->getSolutions().size();
                // Once a stage of this type has been searched, the level's later stages are left
                // out.
                if (level->getBoardStage(stage)->type == BoardStageType::BlankCollective) break;
            }
            all.push_back(searched);
            // Frees the autoreleased objects of this level; otherwise they would pile up over all
            // packs.
            engine::AutoreleasePool::drain();
        }
    }
    // Steps decide what is hard, not time, so the order doesn't depend on the speed of the
    // machine.
    std::sort(all.begin(), all.end(), [](const Searched& a, const Searched& b) { return a.steps > b.steps; });
    double hardest = 0;
    for (std::size_t i = 0; i < std::min<std::size_t>(10, all.size()); ++i) hardest += all[i].millis;
    std::printf("all solutions of the ten hardest levels: %.1f ms; of %s alone: %zu solutions in %.1f ms\n", hardest,
                all.at(0).name.c_str(), all[0].solutions, all[0].millis);
});

}  // namespace
