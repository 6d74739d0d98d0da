#pragma once

#include "engine/math/Vec2.h"

#include <box2d/b2_math.h>

namespace muvex {

// 32 units of the view are one metre of physics.
constexpr float viewToPhysics = 0.03125f;
constexpr float physicsToView = 32;

inline b2Vec2 toPhysics(const engine::Vec2& point) { return {point.x * viewToPhysics, point.y * viewToPhysics}; }
inline engine::Vec2 toView(const b2Vec2& point) { return {point.x * physicsToView, point.y * physicsToView}; }

}  // namespace muvex
