#pragma once

#include "brunquet/model/World.h"

namespace brunquet::model {

// The line that the camera rides on, and its place there.
class Path {
public:
    void setPoints(Points points);     // at least two; it starts at the first
    void setIndex(std::size_t index);  // to that point

    // Moves to the place beside the target. It stops at the last point, but goes on behind the first.
    // A way that is not allowed ends at its first corner.
    const engine::Vec2& project(const engine::Vec2& target, bool forwardAllowed = true, bool backwardAllowed = true);

    // To the nearest place on the whole path, wherever it was before.
    const engine::Vec2& jumpTo(const engine::Vec2& target);

    const engine::Vec2& getPoint() const { return point_; }
    const Points& getPoints() const { return points_; }
    float getDistance() const;                       // from its start, along it
    std::size_t getIndex() const { return index_; }  // of the last point that it has passed

private:
    Points points_;
    std::size_t index_ = 0;
    engine::Vec2 point_;
    engine::Vec2 direction_;
};

}  // namespace brunquet::model
