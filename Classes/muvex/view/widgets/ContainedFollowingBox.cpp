/*
 * Moves a box a little towards its goal with every update. The goal is worked out afresh from the
 * target's position: a place beside the target where the box fits into the bounds, or else the
 * nearest one that keeps it inside.
 */
#include "muvex/view/widgets/ContainedFollowingBox.h"

#include "muvex/utils/MathUtils.h"

#include <algorithm>
#include <optional>
#include <vector>

namespace muvex {

using namespace engine;

namespace {

// Where the box has to stay on one axis when the target leaves no room for it on that side.
std::optional<float> squeezed(float target, float distance, float half, float min, float max) {
    // With a target at 150, distance 30, half 10 and a maximum of 100, even the near side would
    // reach to 130, so the box stays at 90.
    if (target - distance + half > max) return max - half;
    if (target + distance - half < min) return min + half;
    return std::nullopt;
}

}  // namespace

bool ContainedFollowingBox::init() { return Widget::init(); }

bool ContainedFollowingBox::init(Node* target, const Size& boxSize, const Size& distance, const Rect& bounds) {
    target_ = target;
    boxSize_ = boxSize;
    distance_ = distance;
    bounds_ = bounds;
    scheduleUpdate();
    return true;
}

void ContainedFollowingBox::update(float) {
    // A fifth of the way that is left: from 100 away it moves 20, then 16. The time step is not
    // used, so the speed follows the frame rate.
    if (target_) setPosition(getPosition() + (goal() - getPosition()) * 0.2f);
}

Vec2 ContainedFollowingBox::goal() const {
    const Vec2 target = target_->getPosition();
    const Vec2 half = Vec2(boxSize_) * 0.5f;
    const auto x = squeezed(target.x, distance_.width, half.x, bounds_.getMinX(), bounds_.getMaxX());
    const auto y = squeezed(target.y, distance_.height, half.y, bounds_.getMinY(), bounds_.getMaxY());
    if (x && y) return {*x, *y};

    const Vec2 above = target + Vec2(0, distance_.height);
    std::vector<Vec2> places;
    if (x || y) places.emplace_back(x.value_or(target.x), y.value_or(target.y));
    places.insert(places.end(), {above, target + Vec2(distance_.width, 0), target - Vec2(0, distance_.height),
                                 target - Vec2(distance_.width, 0)});
    // The order is the preference: the place held at the edge if there is one, then above, right,
    // below and left.
    for (const Vec2& place : places) {
        if (MathUtils::isRectWithinRect({place - half, boxSize_}, bounds_)) return place;
    }
    // If the bounds are smaller than the box, the minimum wins; std::clamp would be undefined
    // there.
    const auto inside = [](float value, float min, float max) { return std::max(min, std::min(value, max)); };
    return {inside(above.x, bounds_.getMinX() + half.x, bounds_.getMaxX() - half.x),
            inside(above.y, bounds_.getMinY() + half.y, bounds_.getMaxY() - half.y)};
}

}  // namespace muvex
