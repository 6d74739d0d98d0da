#pragma once

#include "engine/math/Vec2.h"

#include <box2d/b2_math.h>
#include <vector>

namespace muvex {

// 32 units of the view are one metre of physics.
constexpr float viewToPhysics = 0.03125f;
constexpr float physicsToView = 32;

inline b2Vec2 toPhysics(const engine::Vec2& point) { return {point.x * viewToPhysics, point.y * viewToPhysics}; }
inline engine::Vec2 toView(const b2Vec2& point) { return {point.x * physicsToView, point.y * physicsToView}; }

inline std::vector<b2Vec2> allToPhysics(const std::vector<engine::Vec2>& points) {
    std::vector<b2Vec2> metres;
    for (const engine::Vec2& point : points) metres.push_back(toPhysics(point));
    return metres;
}

}  // namespace muvex
