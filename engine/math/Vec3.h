/*
 * Provides vectors of three and four floats with arithmetic part by part and exact comparison.
 * They are independent types without a conversion between them, and they start out as zeros.
 */
#pragma once

#include "engine/math/Vec2.h"

namespace engine {

struct Vec3 {
    float x = 0;
    float y = 0;
    float z = 0;

    constexpr Vec3() = default;
    constexpr Vec3(float x, float y, float z) : x(x), y(y), z(z) {}

    constexpr Vec3 operator+(const Vec3& o) const { return {x + o.x, y + o.y, z + o.z}; }
    constexpr Vec3 operator-(const Vec3& o) const { return {x - o.x, y - o.y, z - o.z}; }
    constexpr Vec3 operator*(float f) const { return {x * f, y * f, z * f}; }
    constexpr bool operator==(const Vec3& o) const = default;
};

// w is handled like the other parts: adding two vectors whose w is 1 gives a w of 2, and nothing
// divides by it.
struct Vec4 {
    float x = 0;
    float y = 0;
    float z = 0;
    float w = 0;

    constexpr Vec4() = default;
    constexpr Vec4(float x, float y, float z, float w) : x(x), y(y), z(z), w(w) {}

    constexpr Vec4 operator+(const Vec4& o) const { return {x + o.x, y + o.y, z + o.z, w + o.w}; }
    constexpr Vec4 operator-(const Vec4& o) const { return {x - o.x, y - o.y, z - o.z, w - o.w}; }
    constexpr Vec4 operator*(float f) const { return {x * f, y * f, z * f, w * f}; }
    constexpr bool operator==(const Vec4& o) const = default;
};

}  // namespace engine
