/*
 * Maps a level index to its plan. A list of stretches, each with its last index, is searched from
 * the front, and one plan serves all levels beyond the list.
 */
#include "yabbel/model/LevelPlan.h"

namespace yabbel {

namespace {

// Read as 4 by 4 cells, shapes of 1 to 4 blocks, a quarter of the bar lost in 6 seconds, 24 blocks
// to fill it, no growth.
constexpr LevelPlan SMALL{4, {1, 4}, 0.25f, 1, false};
constexpr LevelPlan SMALL_GROWING{4, {1, 4}, 0.275f, 1, true};
constexpr LevelPlan SMALL_COARSE{4, {1, 5}, 0.3f, 1, true};
constexpr LevelPlan MEDIUM{5, {1, 4}, 0.25f, 1, false};
constexpr LevelPlan MEDIUM_QUICK{5, {1, 4}, 0.35f, 1, false};
constexpr LevelPlan MEDIUM_GROWING{5, {1, 4}, 0.35f, 1, true};
constexpr LevelPlan LARGE{6, {1, 5}, 0.25f, 1, false};
constexpr LevelPlan LARGE_GROWING{6, {1, 5}, 0.25f, 1, true};
constexpr LevelPlan LARGE_LONG{6, {2, 5}, 0.15f, 2, false};
constexpr LevelPlan LARGEST{7, {2, 6}, 0.15f, 2, false};
constexpr LevelPlan EVER_AFTER{6, {2, 6}, 0.1f, 2.5f, false};

struct Stretch {
    int lastIndex;
    LevelPlan plan;
};

// Must stay in ascending order, since the first stretch that reaches the index wins: 13 is past 12
// but within 15, so it gets SMALL_GROWING.
constexpr Stretch STRETCHES[] = {
    {12, SMALL},         {15, SMALL_GROWING},  {17, SMALL_COARSE},  {20, MEDIUM},        {23, MEDIUM_QUICK},
    {24, SMALL_COARSE},  {25, MEDIUM_GROWING}, {26, SMALL_COARSE},  {27, LARGE},         {28, SMALL_COARSE},
    {29, LARGE_GROWING}, {30, SMALL_COARSE},   {32, MEDIUM},        {33, LARGE_LONG},    {34, SMALL_GROWING},
    {35, LARGE_LONG},    {36, SMALL_COARSE},   {37, LARGE_GROWING}, {38, SMALL_GROWING}, {39, LARGEST},
};

}  // namespace

// An index below FIRST_INDEX matches no stretch and gets EVER_AFTER, just like 40 and above.
const LevelPlan& LevelPlan::of(int index) {
    for (const Stretch& stretch : STRETCHES) {
        if (index >= FIRST_INDEX && index <= stretch.lastIndex) return stretch.plan;
    }
    return EVER_AFTER;
}

}  // namespace yabbel
