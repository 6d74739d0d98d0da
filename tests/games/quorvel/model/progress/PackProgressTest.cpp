/*
 * Works out which levels of a pack are open, how many are finished and which finished one comes
 * last. Percentages are stored first, then a PackProgress is built and its answers are compared.
 */
#include "quorvel/model/levels/GameLevelPack.h"
#include "quorvel/model/progress/PackProgress.h"
#include "tests/games/quorvel/model/progress/Progress.h"

using quorvel::AppSession;
using quorvel::GameLevelPack;
using quorvel::PackProgress;

using PackProgressTest = Progress;

// Levels as players count them, from 1.
TEST_F(PackProgressTest, FourUnfinishedLevelsAheadAreOpenAndThoseAfterFinishedOnes) {
    struct Case {
        std::vector<int> finished, open;
        int last;  // from 0
    };
    // Both cases write to one store, so the one with nothing finished has to come first. With 1, 2
    // and 9 finished, 3 to 6 are the four ahead, and 10 is open because it follows 9.
    for (const Case& expected : {Case{{}, {1, 2, 3, 4, 5}, 0}, Case{{1, 2, 9}, {1, 2, 3, 4, 5, 6, 9, 10}, 8}}) {
        for (const int level : expected.finished) {
            stored(AppSession::LevelStarPercentage)->index(2000 + level - 1)->setint(50);
        }
        const PackProgress progress(GameLevelPack::create(1, 20, 0));
        std::vector<int> open;
        for (int level = 1; level <= progress.getLevelCount(); ++level) {
            if (progress.getOpenLevels()[static_cast<std::size_t>(level - 1)]) open.push_back(level);
        }
        EXPECT_EQ(open, expected.open);
        EXPECT_EQ(progress.countFinished(), expected.finished.size());
        EXPECT_EQ(progress.getLastFinished(), expected.last);
    }
}
