/*
 * Geometry as static functions that keep no state between calls: angles, polygon tests, curves,
 * thinning of point lists, intersections and the grid cells under a line. The orientation and
 * polygon area tests rest on the sign of a cross product. The two smoothing transforms pass
 * overlapping groups of four corners to one cubic builder. Results handed back through `out` or
 * `cells` are appended, so clearing is up to the caller.
 */
#include "muvex/utils/MathUtils.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace muvex {

using engine::Rect;
using engine::Vec2;

namespace {

constexpr float PI = 3.1415927f;
constexpr int CURVE_STEPS = 20;

// fmod keeps the sign of its first argument, so negative remainders are lifted before the upper
// half is folded down. For a = 10, b = 350: 340 becomes −20 and the result is 20.
template <class Number>
Number rotationDelta(Number a, Number b) {
    Number delta = std::fmod(b - a, Number(360));
    if (delta < 0) delta += 360;
    if (delta > 180) delta -= 360;
    return -delta;
}

// The epsilon is the gap between 1 and the next float, so above 1 only identical coordinates pass.
bool nearlyEqual(const Vec2& a, const Vec2& b) {
    constexpr float EPSILON = std::numeric_limits<float>::epsilon();
    return std::abs(a.x - b.x) < EPSILON && std::abs(a.y - b.y) < EPSILON;
}

}  // namespace

float MathUtils::toRad(float degrees) { return degrees * PI / 180; }

float MathUtils::fromRad(float radians) { return radians * 180 / PI; }

float MathUtils::round(float x) { return static_cast<float>(std::round(static_cast<double>(x))); }

// The second fmod folds back what the added b pushed too far: −30 and 360 give 330, 30 gives 390
// and then 30.
float MathUtils::fmod_signed(float a, float b) { return std::fmod(std::fmod(a, b) + b, b); }

float MathUtils::getRotationDeltaDeg(float a, float b) { return rotationDelta(a, b); }

float MathUtils::getRotationDeltaRad(float a, float b) {
    return static_cast<float>(rotationDelta(static_cast<double>(a), static_cast<double>(b)));
}

float MathUtils::clampAngles(float a, float b) {
    // Only a is reduced and at most one turn is corrected, so b has to lie in [−180, 180] for the
    // result to stay there. a = 350, b = 10: −340 becomes 20.
    float angle = b - std::fmod(a, 360.0f);
    if (angle > 180) angle -= 360;
    if (angle < -180) angle += 360;
    return angle;
}

void MathUtils::rotatePoint(Vec2& point, float angle) { point = point.rotated(angle); }

void MathUtils::rotatePointAround(Vec2& point, float angle, const Vec2& pivot) {
    point = pivot + (point - pivot).rotated(angle);
}

// Twice the triangle's signed area, with the opposite sign to computeAreaOfPolygon: (0, 0), (1,
// 0), (1, 1) gives −1.
float MathUtils::ccw(const Vec2& a, const Vec2& b, const Vec2& c) { return (b - c).cross(a - c); }

bool MathUtils::isRightTurn(const Vec2& a, const Vec2& b, const Vec2& c) { return ccw(a, b, c) < 0; }

bool MathUtils::isToTheRightOfLine(const Vec2& a, const Vec2& b, const Vec2& point) {
    return (b - a).cross(point - a) > 0;
}

Vec2 MathUtils::getMidPointNormal(const Vec2& a, const Vec2& b, const Vec2& c) {
    return ((b - a).normalized() + (c - b).normalized()).normalized();
}

// Shoelace sum; the modulo joins the last point to the first, so the first corner need not be
// repeated.
float MathUtils::computeAreaOfPolygon(const Points& points) {
    float twice = 0;
    for (size_t i = 0; i < points.size(); ++i) twice += points[i].cross(points[(i + 1) % points.size()]);
    return twice / 2;
}

bool MathUtils::ensureClockwise(Points& points) {
    if (computeAreaOfPolygon(points) >= 0) return false;
    std::reverse(points.begin(), points.end());
    return true;
}

void MathUtils::ensureCounterClockwise(Points& points) {
    if (computeAreaOfPolygon(points) > 0) std::reverse(points.begin(), points.end());
}

bool MathUtils::isWithinConvexPolygonBounds(const Points& polygon, const Vec2& point) {
    for (size_t i = 0; i < polygon.size(); ++i) {
        const Vec2& corner = polygon[i];
        if ((polygon[(i + 1) % polygon.size()] - corner).cross(point - corner) <= 0) return false;
    }
    return true;
}

// Counts the edges to the left of the point: an odd number means inside.
bool MathUtils::pointInPolygon(const Vec2& point, const Points& polygon) {
    bool inside = false;
    for (size_t i = 0; i < polygon.size(); ++i) {
        const Vec2& a = polygon[i];
        const Vec2& b = polygon[(i + polygon.size() - 1) % polygon.size()];
        // Skips edges with both ends on the same side of the point's height. Level edges drop out
        // too, so the division below never has a zero divisor.
        if ((point.y > a.y) == (point.y > b.y)) continue;
        if (point.x > a.x + (point.y - a.y) / (b.y - a.y) * (b.x - a.x)) inside = !inside;
    }
    return inside;
}

bool MathUtils::isRectWithinRect(const Rect& inner, const Rect& outer) {
    return isRectWithinRectHorizontalOnly(inner, outer) && isRectWithinRectVerticalOnly(inner, outer);
}

bool MathUtils::isRectWithinRectHorizontalOnly(const Rect& inner, const Rect& outer) {
    return inner.getMinX() >= outer.getMinX() && inner.getMaxX() <= outer.getMaxX();
}

bool MathUtils::isRectWithinRectVerticalOnly(const Rect& inner, const Rect& outer) {
    return inner.getMinY() >= outer.getMinY() && inner.getMaxY() <= outer.getMaxY();
}

bool MathUtils::isWithinRect(const Vec2& corner, const Vec2& otherCorner, const Vec2& point) {
    const auto [left, right] = std::minmax({corner.x, otherCorner.x});
    const auto [bottom, top] = std::minmax({corner.y, otherCorner.y});
    return point.x >= left && point.x <= right && point.y >= bottom && point.y <= top;
}

Vec2 MathUtils::bezierTransformPoints(const Vec2& p0, const Vec2& p1, const Vec2& p2, float t) {
    return p0.lerp(p1, t).lerp(p1.lerp(p2, t), t);
}

void MathUtils::createBazierCurve(const Vec2& p0, const Vec2& p1, const Vec2& p2, const Vec2& p3, Points& out) {
    // p0 and p3 only set the directions at the ends. The neighbouring piece computes the same
    // direction at the shared corner, so the two join without a kink.
    const float reach = p1.distance(p2) / 3;
    const Vec2 control1 = p1 + getMidPointNormal(p0, p1, p2) * reach;
    const Vec2 control2 = p2 - getMidPointNormal(p1, p2, p3) * reach;
    for (int i = 0; i < CURVE_STEPS; ++i) {
        const float t = static_cast<float>(i) / CURVE_STEPS;
        const Vec2 first = bezierTransformPoints(p1, control1, control2, t);
        out.push_back(first.lerp(bezierTransformPoints(control1, control2, p2, t), t));
    }
}

void MathUtils::createBazierCurve(const Vec2& p1, const Vec2& p2, Points& out) {
    // The invented neighbours lie on the line, which puts the controls on its thirds and spaces
    // the points evenly: (0, 0) to (20, 0) gives x = 0, 1, … 19.
    const Vec2 half = (p2 - p1) / 2;
    createBazierCurve(p1 - half, p1, p2, p2 + half, out);
}

void MathUtils::createBazierCurve(const Vec2& p0, const Vec2& p1, const Vec2& p2, Points& out, float step) {
    float t = 0;
    do {
        out.push_back(bezierTransformPoints(p0, p1, p2, t));
        t += step;
    } while (step > 0 && t < 1);
}

void MathUtils::transformToSmoothBazierCurves(Points& points, bool) {
    // The corners are moved out first because points also receives the result.
    const Points corners = std::exchange(points, {});
    const size_t n = corners.size();
    for (size_t i = 1; i <= n; ++i) {
        createBazierCurve(corners[i - 1], corners[i % n], corners[(i + 1) % n], corners[(i + 2) % n], points);
    }
}

void MathUtils::transformToSmoothRadialBazierCurves(Points& points, bool closed) {
    const Points corners = std::exchange(points, {});
    const size_t n = corners.size();
    // points has been emptied by now, so fewer than three corners leave nothing.
    if (n < 3) return;
    // Starting at n − 1 makes corner 0 the first start point. With four corners, i runs from 3 to
    // 6 when closed and from 3 to 5 when open, omitting the piece from last to first.
    for (size_t i = n - 1; i + 1 < 2 * n - (closed ? 0 : 1); ++i) {
        createBazierCurve(corners[i % n], corners[(i + 1) % n], corners[(i + 2) % n], corners[(i + 3) % n], points);
    }
}

// x is ignored: the index sets the angle, and y − radius is a signed distance. With radius 10, y =
// 0 lands 10 units out on the side opposite its angle.
void MathUtils::transformToRadial(Points& points, float radius) {
    for (size_t i = 0; i < points.size(); ++i) {
        const float angle = 2 * PI * static_cast<float>(i) / static_cast<float>(points.size());
        points[i] = Vec2::forAngle(angle) * (points[i].y - radius);
    }
}

void MathUtils::removeDuplicates(const Points& in, Points& out, bool closed) {
    if (in.empty()) return;
    out.push_back(in.front());
    for (size_t i = 1; i < in.size(); ++i) {
        if (!nearlyEqual(in[i], in[i - 1])) out.push_back(in[i]);
    }
    // Compares the ends of out, which therefore has to start empty. A, A, B, A becomes A, B when
    // closed.
    if (closed && out.size() >= 2 && nearlyEqual(out.back(), out.front())) out.pop_back();
}

void MathUtils::trimToTargetDistance(const Points& in, Points& out, float distance) {
    if (in.empty()) return;
    Vec2 kept = in.front();
    out.push_back(kept);
    for (size_t i = 1; i + 1 < in.size(); ++i) {
        // Measured from the last point kept, so small steps add up: x = 0 to 5 with distance 2
        // keeps 0, 2, 4, and then the end point.
        if (in[i].distance(kept) < distance) continue;
        kept = in[i];
        out.push_back(kept);
    }
    out.push_back(in.back());
}

Vec2 MathUtils::getLineIntersection(const Vec2& p1, const Vec2& p2, const Vec2& p3, const Vec2& p4) {
    // Each line becomes a·x + b·y = c and Cramer's rule solves the pair, so the crossing may lie
    // beyond the given points.
    const double a1 = double(p2.y) - p1.y, b1 = double(p1.x) - p2.x, c1 = a1 * p1.x + b1 * p1.y;
    const double a2 = double(p4.y) - p3.y, b2 = double(p3.x) - p4.x, c2 = a2 * p3.x + b2 * p3.y;
    const double determinant = a1 * b2 - a2 * b1;
    constexpr float NOWHERE = std::numeric_limits<float>::max();
    if (determinant == 0) return {NOWHERE, NOWHERE};
    return {static_cast<float>((b2 * c1 - b1 * c2) / determinant),
            static_cast<float>((a1 * c2 - a2 * c1) / determinant)};
}

void MathUtils::getCircleLineCollision(const Vec2& point, const Vec2& direction, const Vec2& center, float radius,
                                       Points& out) {
    // Solves for the multiple of direction at which the line is radius away from center. From (−5,
    // 0) along (1, 0), with radius 3 around (0, 0), k is −5, the discriminant 9 and the multiples
    // 2 and 8. A tangent adds its point twice.
    const float k = direction.dot(point - center);
    const float l = direction.lengthSquared();
    const float discriminant = k * k - l * (point.distanceSquared(center) - radius * radius);
    if (discriminant < 0 || l == 0) return;
    const float root = std::sqrt(discriminant);
    out.push_back(point + direction * ((-k - root) / l));
    out.push_back(point + direction * ((root - k) / l));
}

void MathUtils::getCircleLineCollisionBetweenPoints(const Vec2& p1, const Vec2& p2, const Vec2& center, float radius,
                                                    Points& out) {
    Points hits;
    getCircleLineCollision(p1, (p2 - p1).normalized(), center, radius, hits);
    // The hits are on the line already, so a box test tells whether they lie between the ends.
    std::copy_if(hits.begin(), hits.end(), std::back_inserter(out),
                 [&](const Vec2& hit) { return isWithinRect(p1, p2, hit); });
}

void MathUtils::getTouchingTangentOfTwoCircles(const Vec2& c1, const Vec2& c2, float r1, float r2, Vec2& touch1,
                                               Vec2& touch2, Vec2& normal, float side) {
    const Vec2 between = c2 - c1;
    // The centers have to be at least r1 + r2 apart, or asin gives NaN. Centers (0, 0) and (10,
    // 0), radii 3 and side 1 touch at (1.8, −2.4) and (8.2, 2.4).
    const float angle = std::asin((r1 + r2) / between.length());
    const Vec2 along = between.rotated(angle * side).normalized();
    touch1 = {c1.x + along.y * r1 * side, c1.y - along.x * r1 * side};
    touch2 = {c2.x - along.y * r2 * side, c2.y + along.x * r2 * side};
    normal = along.perpendicular();
}

void MathUtils::raytrace(const Vec2& from, const Vec2& to, std::vector<IntPoint>& cells) {
    constexpr float INFINITE = std::numeric_limits<float>::infinity();
    const float dx = std::abs(to.x - from.x), dy = std::abs(to.y - from.y);
    IntPoint cell(static_cast<int>(std::floor(from.x)), static_cast<int>(std::floor(from.y)));
    int count = 1;

    int stepX = 0;
    float error = INFINITE;  // above 0: the next border crossed is a horizontal one
    if (to.x != from.x) {
        const bool right = to.x > from.x;
        stepX = right ? 1 : -1;
        count += std::abs(static_cast<int>(std::floor(to.x)) - cell.x);
        // The distance to the next vertical border is scaled by dy and the one to the horizontal
        // border by dx, which compares them without dividing.
        error = (right ? std::floor(from.x) + 1 - from.x : from.x - std::floor(from.x)) * dy;
    }
    int stepY = 0;
    if (to.y == from.y) {
        error = -INFINITE;
    } else {
        const bool up = to.y > from.y;
        stepY = up ? 1 : -1;
        count += std::abs(static_cast<int>(std::floor(to.y)) - cell.y);
        error -= (up ? std::floor(from.y) + 1 - from.y : from.y - std::floor(from.y)) * dx;
    }

    // From (0.5, 0.5) to (2.5, 1.5), count is 4 and error starts at −0.5: cells (0, 0), (1, 0),
    // (1, 1), (2, 1).
    for (; count > 0; --count) {
        cells.push_back(cell);
        if (error > 0) {
            cell.y += stepY;
            error -= dx;
        } else {
            cell.x += stepX;
            error += dy;
        }
    }
}

void MathUtils::bresenhamLineRaytrace(const Vec2& from, const Vec2& to, std::vector<IntPoint>& cells) {
    const bool alongX = std::abs(to.y - from.y) <= std::abs(to.x - from.x);
    auto turned = [alongX](const Vec2& point) { return alongX ? point : Vec2(point.y, point.x); };
    Vec2 start = turned(from), end = turned(to);
    // The loop only counts upwards, so after a swap the cells are listed from `to` towards `from`.
    if (start.x > end.x) std::swap(start, end);

    const float major = end.x - start.x, minor = std::abs(end.y - start.y);
    const int step = start.y < end.y ? 1 : -1;
    float error = major / 2;
    int y = static_cast<int>(start.y);
    // The cell at the far end is left out: (0, 0) to (4, 2) gives (0, 0), (1, 0), (2, 1), (3, 1).
    for (int x = static_cast<int>(start.x); x < static_cast<int>(end.x); ++x) {
        cells.push_back(alongX ? IntPoint(x, y) : IntPoint(y, x));
        error -= minor;
        if (error >= 0) continue;
        y += step;
        error += major;
    }
}

}  // namespace muvex
