/*
 * Walks along a line of points. The place is held as a segment's index and an offset from that
 * segment's first point, from which moveTo works out the point and the direction; after setBack
 * the index is that of the last point and the offset is 0. Advances also keep up the distance
 * gone, while projections change it only where they end in setFront or setBack.
 */
#include "common/path/PathPositionIterator.h"

#include "muvex/utils/Assertion.h"

#include <algorithm>

namespace common {

using engine::Vec2;

PathPositionIterator* PathPositionIterator::create(std::vector<Vec2> points) {
    return engine::autoreleased(new PathPositionIterator(std::move(points)));
}

PathPositionIterator::PathPositionIterator(std::vector<Vec2> points) : points_(std::move(points)) {
    // With too few points the line becomes two equal ones, so that segment 0 exists for the code
    // below.
    if (!muvex::Assertion::make(points_.size() >= 2)) points_.resize(2, points_.empty() ? Vec2() : Vec2(points_[0]));
    for (std::size_t segment = 0; segment < last(); ++segment) total_ += lengthOf(segment);
    setFront();
}

PathPositionIterator* PathPositionIterator::createClone() const {
    PathPositionIterator* clone = create(points_);
    clone->set(this);
    clone->distance_ = distance_;
    return clone;
}

void PathPositionIterator::advanceForward(float distance) {
    while (distance > 0 && !isAtEnd()) {
        // For the points (0, 0), (10, 0) and (10, 10), advancing 14 from the start uses up 10 on
        // the first segment and goes 4 into the second, to (10, 4).
        const float rest = lengthOf(index_) - offset_;
        if (distance <= rest) {
            distance_ += distance;
            return moveTo(index_, offset_ + distance);
        }
        distance -= rest;
        distance_ += rest;
        offset_ = 0;
        if (++index_ == last()) setBack();
    }
}

void PathPositionIterator::advanceBackward(float distance) {
    while (distance > 0) {
        if (distance <= offset_) {
            distance_ -= distance;
            return moveTo(index_, offset_ - distance);
        }
        if (index_ == 0) return setFront();
        distance -= offset_;
        distance_ -= offset_;
        // Enters the segment before at its far end. From the last point, that is the last segment.
        offset_ = lengthOf(--index_);
    }
}

void PathPositionIterator::setFront() {
    moveTo(0, 0);
    distance_ = 0;
}

void PathPositionIterator::setBack() {
    // Set by hand, since no segment starts at the last point and moveTo would read past the end of
    // the list.
    index_ = last();
    offset_ = 0;
    point_ = back();
    normal_ = directionOf(last() - 1);
    distance_ = total_;
}

void PathPositionIterator::setRatio(float ratio) {
    setFront();
    advanceForward(total_ * ratio);
}

float PathPositionIterator::measureDistance() const {
    float way = offset_;
    for (std::size_t segment = 0; segment < index_; ++segment) way += lengthOf(segment);
    return way;
}

void PathPositionIterator::set(const PathPositionIterator* other) {
    if (!muvex::Assertion::make(other->index_ <= last())) return;
    point_ = other->point_;
    normal_ = other->normal_;
    index_ = other->index_;
    offset_ = other->offset_;
}

void PathPositionIterator::project(const Vec2& position) {
    if (position == point_) return;
    if ((position - point_).dot(normal_) > 0) return projectForward(position);
    projectBackward(position);
}

void PathPositionIterator::projectForward(const Vec2& position) {
    // Holds for the first segment only, where a smaller offset would be a step back. Later ones
    // may be entered at their very start, as when the position lies off the outside of a corner
    // and its offset is negative.
    float least = offset_;
    float searched = 0;
    for (std::size_t segment = index_; segment < last() && searched < SEARCH_LENGTH; ++segment) {
        const float offset = offsetBeside(segment, position);
        const float length = lengthOf(segment);
        // A point that was given twice is no place to stop.
        if (length > 0 && offset <= length) return moveTo(segment, std::max(offset, least));
        if (segment + 1 == last()) return setBack();
        searched += length;
        least = 0;
    }
}

void PathPositionIterator::projectBackward(const Vec2& position) {
    // At the end no segment starts at index_, so the search begins with the whole of the last one.
    std::size_t segment = std::min(index_, last() - 1);
    float most = isAtEnd() ? lengthOf(segment) : offset_;
    for (float searched = 0; searched < SEARCH_LENGTH; most = lengthOf(--segment)) {
        const float offset = offsetBeside(segment, position);
        if (lengthOf(segment) > 0 && (offset >= most || offset > 0)) return moveTo(segment, std::min(offset, most));
        // Must come before the loop's --segment, which would wrap around below 0.
        if (segment == 0) return setFront();
        searched += lengthOf(segment);
    }
}

Vec2 PathPositionIterator::getNextControlPoint() const { return points_[std::min(index_ + 1, last())]; }

Vec2 PathPositionIterator::directionOf(std::size_t segment) const {
    return (points_[segment + 1] - points_[segment]).normalized();
}

float PathPositionIterator::offsetBeside(std::size_t segment, const Vec2& position) const {
    return directionOf(segment).dot(position - points_[segment]);
}

void PathPositionIterator::moveTo(std::size_t segment, float offset) {
    index_ = segment;
    offset_ = offset;
    normal_ = directionOf(segment);
    point_ = points_[segment] + normal_ * offset;
}

}  // namespace common
