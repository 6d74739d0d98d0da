/*
 * Answers questions about a road by walking its straight pieces in order and adding up their
 * lengths. The pieces, their directions and the total length are worked out once in initialize,
 * and the queries read them without changing anything. Distances along the path count from the
 * first point.
 */
#include "steering/PolylinePath.h"

#include <algorithm>
#include <limits>

namespace steering {

PolylinePath::PolylinePath(int pointCount, const Vec3* points, float radius, bool cyclic) {
    initialize(pointCount, points, radius, cyclic);
}

void PolylinePath::initialize(int pointCount, const Vec3* points, float radius, bool cyclic) {
    radius_ = radius;
    cyclic_ = cyclic;
    // The points are copied, so the caller's array may go afterwards. A negative count is taken as
    // 0.
    points_ = std::vector<Vec3>(points, points + std::max(pointCount, 0));
    // Repeating the first point makes the closing stretch an ordinary segment for the loops below.
    if (cyclic && !points_.empty()) points_.push_back(points_.front());

    segments_.clear();
    totalLength_ = 0;
    for (std::size_t i = 1; i < points_.size(); ++i) {
        const Vec3 step = points_[i] - points_[i - 1];
        segments_.push_back({points_[i - 1], points_[i], step.normalized(), step.length()});
        totalLength_ += step.length();
    }
}

PolylinePath::Foot PolylinePath::nearestTo(const Vec3& point) const {
    // This is the answer when there is no segment of any length: the first point, or zero for an
    // empty path, with no direction.
    Foot nearest{points_.empty() ? Vec3::zero : points_.front(), Vec3::zero, 0};
    float least = std::numeric_limits<float>::max();
    float before = 0;
    for (const Segment& segment : segments_) {
        if (segment.length == 0) continue;  // its neighbours hold the same point, and have a direction
        // The clamp keeps the foot on the piece. On one 10 long, a point 13 along gets 10, which
        // is its end.
        const float along = std::clamp(segment.direction.dot(point - segment.start), 0.0f, segment.length);
        const Vec3 foot = along < segment.length ? segment.start + segment.direction * along : segment.end;
        // On a tie the earlier segment stays, so a shared corner reports the direction of the
        // piece leading into it.
        if (const float distance = point.distance(foot); distance < least) {
            least = distance;
            nearest = {foot, segment.direction, before + along};
        }
        before += segment.length;
    }
    return nearest;
}

Vec3 PolylinePath::mapPointToPath(const Vec3& point, Vec3& tangent, float& outside) const {
    const Foot foot = nearestTo(point);
    tangent = foot.tangent;
    // With a radius of 5, a point 3 from the middle line gives -2, and one 7 away gives 2.
    outside = foot.point.distance(point) - radius_;
    return foot.point;
}

float PolylinePath::mapPointToPathDistance(const Vec3& point) const { return nearestTo(point).pathDistance; }

Vec3 PolylinePath::mapPathDistanceToPoint(float pathDistance) const {
    // Also keeps a zero length out of the fmod below.
    if (totalLength_ == 0) return points_.empty() ? Vec3::zero : points_.front();
    if (!cyclic_ && pathDistance < 0) return points_.front();
    if (!cyclic_ && pathDistance >= totalLength_) return points_.back();

    // On a loop 100 long, 250 becomes 50. The walk then takes off each length until the rest fits
    // in one segment.
    float left = cyclic_ ? std::fmod(pathDistance, totalLength_) : pathDistance;
    for (const Segment& segment : segments_) {
        if (segment.length > 0 && left <= segment.length) {
            return segment.start + (segment.end - segment.start) * (left / segment.length);
        }
        left -= segment.length;
    }
    return points_.back();  // only rounding leads here
}

}  // namespace steering
