#pragma once

#include "engine/math/Rect.h"
#include "muvex/model/core/vars/IntPoint.h"

#include <vector>

namespace muvex {

// Geometry in the plane, y up.
class MathUtils {
public:
    using Vec2 = engine::Vec2;
    using Points = std::vector<Vec2>;

    // Numbers and angles
    static float toRad(float degrees);
    static float fromRad(float radians);
    static float round(float x);                         // halves away from zero
    static float fmod_signed(float a, float b);          // in [0, b) for b > 0
    static float getRotationDeltaDeg(float a, float b);  // the turn from b back to a, in [−180, 180)
    static float getRotationDeltaRad(float a, float b);  // the same in double precision: it folds degrees as well
    static float clampAngles(float a, float b);          // degrees

    // Rotation is counter-clockwise, in radians.
    static void rotatePoint(Vec2& point, float angle);
    static void rotatePointAround(Vec2& point, float angle, const Vec2& pivot);

    // Orientation
    static float ccw(const Vec2& a, const Vec2& b, const Vec2& c);
    static bool isRightTurn(const Vec2& a, const Vec2& b, const Vec2& c);
    static bool isToTheRightOfLine(const Vec2& a, const Vec2& b, const Vec2& point);
    static Vec2 getMidPointNormal(const Vec2& a, const Vec2& b, const Vec2& c);  // the way the line runs at b

    // Polygons
    static float computeAreaOfPolygon(const Points& points);  // positive when counter-clockwise
    // Beware: this one makes the area positive, that is counter-clockwise with y up. Returns whether it reversed.
    static bool ensureClockwise(Points& points);
    static void ensureCounterClockwise(Points& points);  // and this one makes it negative
    static bool isPolygonEntirelyInsideAnotherPolygon(const Points&, const Points&) { return false; }
    static bool isWithinConvexPolygonBounds(const Points& polygon, const Vec2& point);  // counter-clockwise ones
    static bool pointInPolygon(const Vec2& point, const Points& polygon);

    // Boxes; edges count as within.
    static bool isRectWithinRect(const engine::Rect& inner, const engine::Rect& outer);
    static bool isRectWithinRectHorizontalOnly(const engine::Rect& inner, const engine::Rect& outer);
    static bool isRectWithinRectVerticalOnly(const engine::Rect& inner, const engine::Rect& outer);
    static bool isWithinRect(const Vec2& corner, const Vec2& otherCorner, const Vec2& point);

    // Curves. All of them append, and leave out the end point, where the next piece begins.
    static Vec2 bezierTransformPoints(const Vec2& p0, const Vec2& p1, const Vec2& p2, float t);
    static void createBazierCurve(const Vec2& p0, const Vec2& p1, const Vec2& p2, const Vec2& p3,
                                  Points& out);                                  // p1 → p2
    static void createBazierCurve(const Vec2& p1, const Vec2& p2, Points& out);  // straight
    static void createBazierCurve(const Vec2& p0, const Vec2& p1, const Vec2& p2, Points& out, float step);
    static void transformToSmoothBazierCurves(Points& points, bool = true);  // closed; starts at the second point
    static void transformToSmoothRadialBazierCurves(Points& points, bool closed);
    static void transformToRadial(Points& points, float radius);

    // Lines of points
    static void removeDuplicates(const Points& in, Points& out, bool closed);
    static void trimToTargetDistance(const Points& in, Points& out, float distance);

    // Intersections. Parallel lines meet at the largest float in x and y.
    static Vec2 getLineIntersection(const Vec2& p1, const Vec2& p2, const Vec2& p3, const Vec2& p4);
    static void getCircleLineCollision(const Vec2& point, const Vec2& direction, const Vec2& center, float radius,
                                       Points& out);
    static void getCircleLineCollisionBetweenPoints(const Vec2& p1, const Vec2& p2, const Vec2& center, float radius,
                                                    Points& out);
    // The line that touches both circles on opposite sides; `side` 1 or −1 picks one of the two.
    static void getTouchingTangentOfTwoCircles(const Vec2& c1, const Vec2& c2, float r1, float r2, Vec2& touch1,
                                               Vec2& touch2, Vec2& normal, float side);

    // Cells that a line crosses. `raytrace` gives all of them; the other walks along the longer axis.
    static void raytrace(const Vec2& from, const Vec2& to, std::vector<IntPoint>& cells);
    static void bresenhamLineRaytrace(const Vec2& from, const Vec2& to, std::vector<IntPoint>& cells);
};

}  // namespace muvex
