/*
 * Integer grid coordinates with arithmetic in place and by value. The named methods and the
 * two-operand operators mostly lead to the compound operators, while results with fractions pass
 * through set(float, float), which does the cutting.
 */
#pragma once

#include <compare>

namespace muvex {

// A cell of a grid. Whatever is computed with fractions is cut towards zero.
struct IntPoint {
    int x = 0;
    int y = 0;

    IntPoint() = default;
    IntPoint(int x, int y) : x(x), y(y) {}

    IntPoint& set(float newX, float newY) {
        // The cast drops the fraction instead of flooring: 1.5 gives 1 and -1.5 gives -1. The
        // value must fit into an int.
        x = static_cast<int>(newX);
        y = static_cast<int>(newY);
        return *this;
    }
    IntPoint& set(const IntPoint& other) { return *this = other; }
    IntPoint& setPoint(float newX, float newY) { return set(newX, newY); }

    IntPoint& add(const IntPoint& other) { return *this += other; }
    IntPoint& subtract(const IntPoint& other) { return *this -= other; }
    IntPoint& scale(float factor) { return *this *= factor; }
    IntPoint& scale(const IntPoint& factors) {
        x *= factors.x;
        y *= factors.y;
        return *this;
    }
    IntPoint& negate() { return *this = -*this; }

    IntPoint& operator+=(const IntPoint& other) {
        x += other.x;
        y += other.y;
        return *this;
    }
    IntPoint& operator-=(const IntPoint& other) {
        x -= other.x;
        y -= other.y;
        return *this;
    }
    // Cuts after every call, so scaling 3 by 0.5 gives 1, and scaling that by 2 gives 2, not 3.
    IntPoint& operator*=(float factor) { return set(static_cast<float>(x) * factor, static_cast<float>(y) * factor); }

    IntPoint operator-() const { return {-x, -y}; }
    friend IntPoint operator+(IntPoint a, const IntPoint& b) { return a += b; }
    friend IntPoint operator-(IntPoint a, const IntPoint& b) { return a -= b; }
    friend IntPoint operator*(IntPoint point, float factor) { return point *= factor; }
    friend IntPoint operator*(float factor, IntPoint point) { return point *= factor; }
    // Divides as floats, so -3 / 2 becomes -1. The divisor must not be 0, because infinity and NaN
    // have no int value.
    friend IntPoint operator/(IntPoint point, float divisor) {
        return point.set(static_cast<float>(point.x) / divisor, static_cast<float>(point.y) / divisor);
    }

    // By x, then by y: usable as a key.
    friend auto operator<=>(const IntPoint&, const IntPoint&) = default;
};

}  // namespace muvex
