/*
 * Keeps a place on a broken line and moves it beside a target. Index, point and unit direction
 * have to agree: the direction is that of the stretch from the indexed corner to the next.
 * setIndex puts the place on a corner, so the finer place is written after it.
 */
#include "brunquet/model/level/Path.h"

#include "muvex/utils/Assertion.h"

namespace brunquet::model {

void Path::setPoints(Points points) {
    points_ = std::move(points);
    // Equal neighbours go, since a stretch without length has no direction and would make jumpTo
    // divide by zero.
    points_.erase(std::unique(points_.begin(), points_.end()), points_.end());
    setIndex(0);
}

void Path::setIndex(std::size_t index) {
    if (!muvex::Assertion::make(index < points_.size())) return;
    index_ = index;
    point_ = points_[index];
    if (index + 1 < points_.size()) direction_ = (points_[index + 1] - point_).normalized();
}

// Once it has gone round a corner it doesn't turn back in the same call, or it would swing about the corner for ever.
const engine::Vec2& Path::project(const engine::Vec2& target, bool forwardAllowed, bool backwardAllowed) {
    // On (0,0), (10,0), (10,10) from (8,0) with target (12,5): 4 ahead is more than the 2 left, so
    // it turns at (10,0), finds 5 ahead there and ends at (10,5).
    while (true) {
        const float ahead = (target - point_).dot(direction_);
        if (ahead > 0) {
            if (index_ + 1 == points_.size()) return point_;
            if (ahead < point_.distance(points_[index_ + 1])) return point_ += direction_ * ahead;
            setIndex(index_ + 1);
            if (!forwardAllowed) return point_;
            backwardAllowed = false;
        } else {
            if (index_ == 0 || -ahead <= point_.distance(points_[index_])) return point_ += direction_ * ahead;
            setIndex(index_ - 1);
            // Going back, the earlier stretch is entered at its end, but setIndex has put the
            // place at its start.
            point_ = points_[index_ + 1];
            if (!backwardAllowed) return point_;
            forwardAllowed = false;
        }
    }
}

const engine::Vec2& Path::jumpTo(const engine::Vec2& target) {
    std::size_t best = 0;
    engine::Vec2 nearest = points_[0];
    for (std::size_t i = 0; i + 1 < points_.size(); ++i) {
        const engine::Vec2 way = points_[i + 1] - points_[i];
        const float share = std::clamp((target - points_[i]).dot(way) / way.lengthSquared(), 0.0f, 1.0f);
        const engine::Vec2 place = points_[i] + way * share;
        if (place.distance(target) >= nearest.distance(target)) continue;
        nearest = place;
        best = i;
    }
    setIndex(best);
    return point_ = nearest;
}

float Path::getDistance() const {
    // The dot product makes a place behind the first point count as negative.
    float distance = (point_ - points_[index_]).dot(direction_);
    for (std::size_t i = 0; i < index_; ++i) distance += points_[i].distance(points_[i + 1]);
    return distance;
}

}  // namespace brunquet::model
