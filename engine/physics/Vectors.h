#pragma once

#include "engine/math/Vec2.h"

#include <box2d/b2_math.h>

namespace engine::physics {

// The same two numbers, for what has no scale: directions, forces, and what is in metres already.
inline b2Vec2 toB2(const Vec2& vector) { return {vector.x, vector.y}; }
inline Vec2 fromB2(const b2Vec2& vector) { return {vector.x, vector.y}; }

}  // namespace engine::physics
