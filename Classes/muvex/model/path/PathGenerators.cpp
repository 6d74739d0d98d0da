/*
 * Two generators turn the small steps of a laid out path into places for objects. Both add up step
 * lengths and answer true once the sum passes a threshold, leaving the place in lastPosition and
 * the surplus for the next call. The circle generator tests only against circles registered with
 * addObject(), so each accepted circle must be added before the next call.
 */
#include "muvex/model/path/PathGenerators.h"

#include "engine/base/Random.h"

#include <algorithm>

namespace muvex {

using engine::Vec2;

namespace {

float randomIn(const Range<float>& range) { return range.min + engine::looseChance() * (range.max - range.min); }

}  // namespace

void PathCircleObjectGenerator::setParameters(const Range<float>& radius, const Range<float>& gap,
                                              const Range<float>& offset) {
    radiusRange_ = radius;
    gapRange_ = gap;
    offsetRange_ = offset;
    setNext();
    setNext();  // so that the last radius is a real one too
}

void PathCircleObjectGenerator::setNext() {
    lastRadius = radius_;
    radius_ = randomIn(radiusRange_);
    offset_ = randomIn(offsetRange_);
}

bool PathCircleObjectGenerator::advance(float length, const Vec2& point, const Vec2& normal) {
    accumulated_ += length;
    // The gap starts at 0, so the first step of positive length already tries a place.
    if (accumulated_ <= gap_) return false;
    accumulated_ -= gap_;
    gap_ = randomIn(gapRange_);

    const Vec2 place = point + normal * offset_;
    const bool overlaps = std::any_of(objects_.begin(), objects_.end(), [&](PathCircleObject* object) {
        return object->getPosition().distance(place) < object->getRadius() + radius_;
    });
    if (overlaps) {
        // Radius and offset stay as drawn and only the wait shrinks: a gap of 50 becomes 5.
        gap_ *= 0.1f;  // tries again soon
        return false;
    }
    lastPosition = place;
    // Moves the radius just tested into lastRadius, where the caller reads it.
    setNext();
    return true;
}

void PathCircleObjectGenerator::addObject(PathCircleObject* object) { objects_.push_back(object); }

void PathCircleObjectGenerator::removeObject(PathCircleObject* object) {
    const auto it = std::find(objects_.begin(), objects_.end(), object);
    if (it != objects_.end()) objects_.erase(it);
}

bool PathConstantGenerator::advance(float length, const Vec2& point, const Vec2&) {
    accumulated_ += length;
    if (accumulated_ <= spacing_) return false;
    // A zero vector counts as unset, so the first place is the point itself. Later, with spacing
    // 10 and a sum of 12, the place lies 10/12 of the way from the last one to the point.
    lastPosition = lastPosition == Vec2() ? point : lastPosition.lerp(point, spacing_ / accumulated_);
    accumulated_ -= spacing_;
    return true;
}

}  // namespace muvex
