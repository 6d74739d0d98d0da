/*
 * Describes an upright rectangle by origin and size and derives its edges and centre on demand, so
 * they can't fall out of step with the fields. The tests and the union build on those derived
 * edges. Sizes are taken as they come: a negative one puts the maximum below the minimum.
 */
#pragma once

#include "engine/math/Vec2.h"

#include <algorithm>

namespace engine {

// A rectangle from its lower-left corner. Its edges belong to it.
struct Rect {
    Vec2 origin;
    Size size;

    constexpr Rect() = default;
    constexpr Rect(float x, float y, float width, float height) : origin(x, y), size(width, height) {}
    constexpr Rect(const Vec2& origin, const Size& size) : origin(origin), size(size) {}

    constexpr float getMinX() const { return origin.x; }
    constexpr float getMidX() const { return origin.x + size.width / 2; }
    constexpr float getMaxX() const { return origin.x + size.width; }
    constexpr float getMinY() const { return origin.y; }
    constexpr float getMidY() const { return origin.y + size.height / 2; }
    constexpr float getMaxY() const { return origin.y + size.height; }
    constexpr Vec2 getCenter() const { return {getMidX(), getMidY()}; }

    // Two rectangles side by side both contain a point on their common edge. A negative width or
    // height contains nothing.
    constexpr bool containsPoint(const Vec2& p) const {
        return p.x >= getMinX() && p.x <= getMaxX() && p.y >= getMinY() && p.y <= getMaxY();
    }
    // An empty rectangle still counts as a point: a default one joined with (10, 10, 5, 5) gives
    // (0, 0, 15, 15).
    Rect unionWith(const Rect& o) const {
        float x = std::min(getMinX(), o.getMinX()), y = std::min(getMinY(), o.getMinY());
        return {x, y, std::max(getMaxX(), o.getMaxX()) - x, std::max(getMaxY(), o.getMaxY()) - y};
    }
    constexpr bool operator==(const Rect& o) const = default;
};

}  // namespace engine
