#pragma once

#include "engine/math/Rect.h"

namespace common {

// Whether a game can work with a picture at that place: some fill it with a pattern piece by piece, some give it a
// body.
inline bool isWithinReach(const engine::Rect& rect) {
    constexpr float far = 20'000;  // units
    return rect.origin.length() < far && engine::Vec2(rect.size).length() < far;
}

}  // namespace common
