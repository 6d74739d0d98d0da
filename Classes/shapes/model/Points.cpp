/*
 * Measures lists of cells and reduces them to patterns that depend on neither place nor order, so
 * that equal forms compare equal.
 */
#include "shapes/model/Points.h"

#include <algorithm>

namespace shapes {

using muvex::IntPoint;

IntPoint getOrigin(const Points& points) {
    if (points.empty()) return {};
    return {std::ranges::min(points, {}, &IntPoint::x).x, std::ranges::min(points, {}, &IntPoint::y).y};
}

IntPoint getSize(const Points& points) {
    if (points.empty()) return {};
    const IntPoint last(std::ranges::max(points, {}, &IntPoint::x).x, std::ranges::max(points, {}, &IntPoint::y).y);
    // Both end cells count, hence the added one: x from 2 to 4 is 3 wide.
    return last - getOrigin(points) + IntPoint(1, 1);
}

// The mean of the points, not the middle of their box; it needs at least one point.
engine::Vec2 getCenter(const Points& points) {
    engine::Vec2 sum;
    for (const auto& [x, y] : points) sum += engine::Vec2(x, y);
    return sum / points.size();
}

engine::Rect normalizePoints(Points& points) {
    // Both are measured before the points move, so the result is the box at the old place.
    const IntPoint origin = getOrigin(points), size = getSize(points);
    for (IntPoint& point : points) point -= origin;
    return engine::Rect(origin.x, origin.y, size.x, size.y);
}

void sortPoints(Points& points) { std::ranges::sort(points); }

// Takes a copy, so the caller's list stays as it is: (5, 2), (4, 2) gives (0, 0), (1, 0).
Points patternOf(Points points) {
    normalizePoints(points);
    sortPoints(points);
    return points;
}

}  // namespace shapes
