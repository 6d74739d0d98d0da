/*
 * Provides the flat vector and the size that the rest of the geometry is built from. Both are
 * plain pairs of floats passed by value; apart from the compound assignments, the operations
 * return a new value. Vec2 and Size convert to each other explicitly, so a size isn't taken for a
 * position by accident. Angles are in radians and grow counter-clockwise.
 */
#pragma once

#include <cmath>

namespace engine {

// Declared ahead because a constructor of Vec2 takes a Size, which is itself defined further down.
struct Size;

// A point or a direction, in design units with y up.
struct Vec2 {
    float x = 0;
    float y = 0;

    constexpr Vec2() = default;
    constexpr Vec2(float x, float y) : x(x), y(y) {}
    explicit constexpr Vec2(const Size& size);

    constexpr Vec2 operator+(const Vec2& o) const { return {x + o.x, y + o.y}; }
    constexpr Vec2 operator-(const Vec2& o) const { return {x - o.x, y - o.y}; }
    constexpr Vec2 operator-() const { return {-x, -y}; }
    constexpr Vec2 operator*(float f) const { return {x * f, y * f}; }
    // Multiplies part by part, as for a scale per axis; dot gives the scalar product.
    constexpr Vec2 operator*(const Vec2& o) const { return {x * o.x, y * o.y}; }
    constexpr Vec2 operator/(float f) const { return {x / f, y / f}; }
    constexpr Vec2& operator+=(const Vec2& o) { return *this = *this + o; }
    constexpr Vec2& operator-=(const Vec2& o) { return *this = *this - o; }
    constexpr Vec2& operator*=(float f) { return *this = *this * f; }
    // Compares exactly, so results that differ by rounding are unequal.
    constexpr bool operator==(const Vec2& o) const = default;

    float length() const { return std::sqrt(x * x + y * y); }
    // Spares the square root, which is enough for comparing lengths if the other side is squared
    // too.
    constexpr float lengthSquared() const { return x * x + y * y; }
    float distance(const Vec2& o) const { return (*this - o).length(); }
    constexpr float distanceSquared(const Vec2& o) const { return (*this - o).lengthSquared(); }
    constexpr float dot(const Vec2& o) const { return x * o.x + y * o.y; }
    // Positive when o lies counter-clockwise from this one, negative when clockwise, 0 when they
    // are parallel.
    constexpr float cross(const Vec2& o) const { return x * o.y - y * o.x; }
    Vec2 normalized() const {  // (0, 0) stays as it is
        float l = length();
        return l > 0 ? *this / l : *this;
    }
    // t isn't clamped: 0 gives this point, 1 gives o, and 1.5 goes half the way beyond it.
    constexpr Vec2 lerp(const Vec2& o, float t) const { return *this + (o - *this) * t; }
    constexpr Vec2 midpoint(const Vec2& o) const { return {(x + o.x) / 2, (y + o.y) / 2}; }
    constexpr Vec2 perpendicular() const { return {-y, x}; }
    float angle() const { return std::atan2(y, x); }  // radians, counter-clockwise from +x
    // The signed turn from this direction to o, within -π to π; the lengths cancel out. From (1,
    // 0) to (0, 1) cross is 1 and dot is 0, which gives π/2.
    float angleTo(const Vec2& o) const { return std::atan2(cross(o), dot(o)); }
    Vec2 rotated(float radians) const {  // counter-clockwise about the origin
        float c = std::cos(radians), s = std::sin(radians);
        return {x * c - y * s, x * s + y * c};
    }
    static Vec2 forAngle(float radians) { return {std::cos(radians), std::sin(radians)}; }
};

constexpr Vec2 operator*(float f, const Vec2& v) { return v * f; }

// Width and height.
struct Size {
    float width = 0;
    float height = 0;

    constexpr Size() = default;
    constexpr Size(float width, float height) : width(width), height(height) {}
    explicit constexpr Size(const Vec2& v) : width(v.x), height(v.y) {}

    constexpr Size operator+(const Size& o) const { return {width + o.width, height + o.height}; }
    constexpr Size operator-(const Size& o) const { return {width - o.width, height - o.height}; }
    constexpr Size operator*(float f) const { return {width * f, height * f}; }
    constexpr Size operator/(float f) const { return {width / f, height / f}; }
    constexpr bool operator==(const Size& o) const = default;
};

// Has to stand below Size, whose fields it reads.
constexpr Vec2::Vec2(const Size& size) : x(size.width), y(size.height) {}

}  // namespace engine
