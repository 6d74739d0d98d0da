#include "yabbel/model/LevelPlan.h"

namespace yabbel {

namespace {

constexpr LevelPlan small{4, {1, 4}, 0.25f, 1, false};
constexpr LevelPlan smallGrowing{4, {1, 4}, 0.275f, 1, true};
constexpr LevelPlan smallCoarse{4, {1, 5}, 0.3f, 1, true};
constexpr LevelPlan medium{5, {1, 4}, 0.25f, 1, false};
constexpr LevelPlan mediumQuick{5, {1, 4}, 0.35f, 1, false};
constexpr LevelPlan mediumGrowing{5, {1, 4}, 0.35f, 1, true};
constexpr LevelPlan large{6, {1, 5}, 0.25f, 1, false};
constexpr LevelPlan largeGrowing{6, {1, 5}, 0.25f, 1, true};
constexpr LevelPlan largeLong{6, {2, 5}, 0.15f, 2, false};
constexpr LevelPlan largest{7, {2, 6}, 0.15f, 2, false};
constexpr LevelPlan everAfter{6, {2, 6}, 0.1f, 2.5f, false};

struct Stretch {
    int lastIndex;
    LevelPlan plan;
};

constexpr Stretch stretches[] = {
    {12, small},        {15, smallGrowing},  {17, smallCoarse},  {20, medium},       {23, mediumQuick},
    {24, smallCoarse},  {25, mediumGrowing}, {26, smallCoarse},  {27, large},        {28, smallCoarse},
    {29, largeGrowing}, {30, smallCoarse},   {32, medium},       {33, largeLong},    {34, smallGrowing},
    {35, largeLong},    {36, smallCoarse},   {37, largeGrowing}, {38, smallGrowing}, {39, largest},
};

}  // namespace

const LevelPlan& LevelPlan::of(int index) {
    for (const Stretch& stretch : stretches) {
        if (index >= FIRST_INDEX && index <= stretch.lastIndex) return stretch.plan;
    }
    return everAfter;
}

}  // namespace yabbel
