/*
 * Converts points between view units and metres, singly or as a list in the same order.
 */
#pragma once

#include "engine/math/Vec2.h"

#include <box2d/b2_math.h>
#include <vector>

namespace muvex {

// 32 units of the view are one metre of physics.
constexpr float VIEW_TO_PHYSICS = 0.03125f;
// Must stay the inverse of the factor above. Both are powers of two, so 48 units become 1.5 metres
// and return as exactly 48.
constexpr float PHYSICS_TO_VIEW = 32;

inline b2Vec2 toPhysics(const engine::Vec2& point) { return {point.x * VIEW_TO_PHYSICS, point.y * VIEW_TO_PHYSICS}; }
inline engine::Vec2 toView(const b2Vec2& point) { return {point.x * PHYSICS_TO_VIEW, point.y * PHYSICS_TO_VIEW}; }

inline std::vector<b2Vec2> allToPhysics(const std::vector<engine::Vec2>& points) {
    std::vector<b2Vec2> metres;
    for (const engine::Vec2& point : points) metres.push_back(toPhysics(point));
    return metres;
}

}  // namespace muvex
