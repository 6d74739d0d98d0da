#pragma once

#include "engine/base/Ref.h"
#include "engine/math/Vec2.h"

#include <vector>

namespace common {

// A place on a line of points, that can be moved along it by a distance or follow something that moves beside it.
class PathPositionIterator : public engine::Ref {
public:
    static constexpr float SEARCH_LENGTH = 300;  // a projection that would go further doesn't move

    static PathPositionIterator* create(std::vector<engine::Vec2> points);
    explicit PathPositionIterator(std::vector<engine::Vec2> points);  // at least two; it starts at the first
    PathPositionIterator* createClone() const;

    // They stop at the ends. A distance of 0 or less does nothing.
    void advanceForward(float distance);
    void advanceBackward(float distance);
    void setFront();
    void setBack();
    void setRatio(float ratio);                   // of the whole length
    void set(const PathPositionIterator* other);  // to the place of one on the same line

    // To the place beside the position; the last two never go against their direction.
    void project(const engine::Vec2& position);
    void projectForward(const engine::Vec2& position);
    void projectBackward(const engine::Vec2& position);

    engine::Vec2 getPoint() const { return point_; }
    engine::Vec2 getNormal() const { return normal_; }  // the direction of travel, of length 1
    engine::Vec2 getControlPoint() const { return points_[index_]; }
    engine::Vec2 getNextControlPoint() const;  // at the end the last one
    engine::Vec2 front() const { return points_.front(); }
    engine::Vec2 back() const { return points_.back(); }
    bool isAtStart() const { return index_ == 0 && offset_ == 0; }
    bool isAtEnd() const { return index_ == last(); }

    // The way from the start counts advances only: `set` leaves it alone, and so do projections until they reach an
    // end.
    float getDistance() const { return distance_; }
    float getTotalDistance() const { return total_; }
    float measureDistance() const;  // from the start to here, however it came here; it adds up the whole way
    float getPathProgress() const { return total_ > 0 ? distance_ / total_ : 0; }

private:
    std::size_t last() const { return points_.size() - 1; }
    float lengthOf(std::size_t segment) const { return points_[segment].distance(points_[segment + 1]); }
    engine::Vec2 directionOf(std::size_t segment) const;
    float offsetBeside(std::size_t segment, const engine::Vec2& position) const;
    void moveTo(std::size_t segment, float offset);

    std::vector<engine::Vec2> points_;
    engine::Vec2 point_;
    engine::Vec2 normal_;
    std::size_t index_ = 0;  // of the point that the present segment starts with
    float offset_ = 0;       // from there
    float distance_ = 0;
    float total_ = 0;
};

}  // namespace common
