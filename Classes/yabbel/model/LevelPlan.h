#pragma once

namespace yabbel {

// How many blocks a growing shape aims for, both ends included.
struct SizeRange {
    int least = 1;
    int most = 4;
};

// A level that is won by filling its bar. The first six are lessons and plain boards, and have none.
struct LevelPlan {
    static constexpr int FIRST_INDEX = 6;
    static constexpr int LISTED_LEVELS = 120;  // in the level selection; play goes on after them

    static const LevelPlan& of(int index);

    int side;  // cells
    SizeRange shapeSizes;
    float drainRate;       // of the bar, in 6 seconds; a full one waits
    float fillDifficulty;  // 24 times as many blocks fill it
    bool growGrid;         // by a row and a column, half way
};

}  // namespace yabbel
