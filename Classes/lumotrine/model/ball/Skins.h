#pragma once

#include "lumotrine/model/ball/PlayerSkin.h"

namespace lumotrine {

constexpr int SKIN_COUNT = 3;

// The doughnut's sprinkles, and confetti. The red comes three times.
inline constexpr engine::ColorRgb SPRINKLE_COLORS[] = {
    {234, 79, 105}, {68, 178, 216},  {233, 95, 74},  {158, 123, 183},
    {94, 199, 218}, {209, 210, 212}, {234, 79, 105}, {234, 79, 105},
};

PlayerSkin* createSkin(int index);  // 1: a doughnut, 2: a lemon, all others: a basketball

}  // namespace lumotrine
