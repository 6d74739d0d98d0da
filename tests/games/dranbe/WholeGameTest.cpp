/*
 * Checks the level tables as a whole: their sizes, recorded wins for two levels named by hand, and
 * the memory still allocated after visiting the rows one after another.
 */
#include "SausageGame.h"

// The address sanitizer's count, which leaves out what is freed but not yet given back to the system.
extern "C" std::size_t __sanitizer_get_current_allocated_bytes();

namespace dranbe {
namespace {

TEST_F(SausageGame, EveryRowOfTheTableHasItsLevel) {
    begin();
    EXPECT_EQ(game()->getLevels().size(), 109u);
    EXPECT_EQ(game()->getBossLevels().size(), 7u);
}

TEST_F(SausageGame, TheLevelsWithoutARowCanBeWonToo) {
    begin();
    for (const char* name : {"levelPepper", "levelEverything"})
        EXPECT_TRUE(flings.replay(name, model::LevelRecorder::loadFromFiles(name).at(0))) << name;
}

TEST_F(SausageGame, AllLevelsLeaveTheMemoryWhereItWasAfterTheTenth) {
    begin();
    auto rows = game()->getLevels();
    rows.insert(rows.end(), game()->getBossLevels().begin(), game()->getBossLevels().end());
    const auto visit = [&](const std::string& name) {
        open(name);
        flings.play({180, 200});
        run().picture();
    };
    // Unloads the level and lets three seconds pass before counting, so that both measurements are
    // taken without an open level.
    const auto megabytesInUse = [&] {
        game()->unloadLevel();
        seconds(3);
        run().picture();
        return double(__sanitizer_get_current_allocated_bytes()) / 1e6;
    };

    // The baseline comes after ten visits, so what these allocate and keep is not counted; the
    // remaining rows, boss levels included, may together add less than 10 MB.
    for (std::size_t i = 0; i < 10; ++i) visit(rows[i].name);
    const double afterTen = megabytesInUse();
    for (std::size_t i = 10; i < rows.size(); ++i) visit(rows[i].name);
    EXPECT_LT(megabytesInUse() - afterTen, 10) << "one backdrop alone is 2 MB";
}

}  // namespace
}  // namespace dranbe
