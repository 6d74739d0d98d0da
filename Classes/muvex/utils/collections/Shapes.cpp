/*
 * Moves a point along a rectangle's border by keeping the current side, the corner where it begins
 * and the distance gone along it. One table holds both walks, giving for each side its starting
 * corner, its travel and the side that follows. Advancing adds to the distance and turns corners
 * until the rest fits on a side. A reset or a jump to the closest point sets the same state anew.
 */
#include "muvex/utils/collections/Shapes.h"

#include "muvex/utils/Assertion.h"

#include <algorithm>
#include <cmath>

namespace muvex {

using engine::Size;
using engine::Vec2;

namespace {

using Direction = RectShapeTranversal::Direction;

// One row of the walk: where a side begins, the unit step along it, and the side after it.
struct Side {
    Vec2 start;  // as a fraction of the size
    Vec2 travel;
    Direction next;
};

// By direction: bottom, top, left, right; first the clockwise walk, then the other.
constexpr Side SIDES[2][4] = {
    {{{1, 0}, {-1, 0}, Direction::Left},
     {{0, 1}, {1, 0}, Direction::Right},
     {{0, 0}, {0, 1}, Direction::Top},
     {{1, 1}, {0, -1}, Direction::Bottom}},
    {{{0, 0}, {1, 0}, Direction::Right},
     {{1, 1}, {-1, 0}, Direction::Left},
     {{0, 1}, {0, -1}, Direction::Bottom},
     {{1, 0}, {0, 1}, Direction::Top}},
};

// Null, with a line in the log, for a number that is no direction.
const Side* sideOf(Direction direction, bool counterClockwise) {
    // An enum can hold a number outside its named values, which would read past the table.
    const int number = static_cast<int>(direction);
    return Assertion::make(number >= 0 && number < 4) ? &SIDES[counterClockwise][number] : nullptr;
}

}  // namespace

RectShapeTranversal::RectShapeTranversal(const Size& size, const Vec2& anchor, bool counterClockwise) {
    reset(size, anchor, counterClockwise);
}

RectShapeTranversal::RectShapeTranversal(bool stayAtSideEnd) : stayAtSideEnd_(stayAtSideEnd) {}

void RectShapeTranversal::reset() {
    direction_ = counterClockwise_ ? Direction::Left : Direction::Top;  // both begin at the top left
    sideStart_ = position_ = getCorner(direction_);
    distance_ = 0;
}

void RectShapeTranversal::reset(const Size& size, const Vec2& anchor, bool counterClockwise) {
    size_ = size;
    anchor_ = anchor;
    counterClockwise_ = counterClockwise;
    reset();
}

void RectShapeTranversal::advance(float distance) {
    distance_ += distance;
    // With no extent, or a distance that is not finite, the loop below might never find a side
    // that fits.
    if (!(size_.width > 0 || size_.height > 0) || !Assertion::make(std::isfinite(distance_))) return;
    while (true) {
        const Vec2 travel = getCurrentDirectionNormal();
        const float length = travel.x != 0 ? size_.width : size_.height;
        // With stayAtSideEnd_ a distance equal to the length rests on the corner as the end of
        // this side; otherwise it becomes the start of the next.
        if (distance_ < length || (stayAtSideEnd_ && distance_ == length)) {
            position_ = sideStart_ + travel * distance_;
            return;
        }
        // Clockwise on a 4 by 2 rectangle, 5 along the top leaves 1, so the point is 1 down the
        // right side. A side without length is passed with the distance unchanged.
        if (length > 0) distance_ = std::fmod(distance_, length);
        direction_ = getNextDirection(direction_);
        sideStart_ = getCorner(direction_);
    }
}

// Each of the four sides counts as shorter by the inset: 4 by 2 with 0.5 gives 12 - 2 = 10.
float RectShapeTranversal::getLength(float inset) const { return 2 * size_.width + 2 * size_.height - 4 * inset; }

void RectShapeTranversal::setClosestPoint(Vec2 point) {
    // The corners relative to the anchor: 4 by 2 around (0.5, 0.5) runs from (-2, -1) to (2, 1).
    const Vec2 low = Vec2(size_) * -anchor_, high = low + Vec2(size_);
    point = {std::clamp(point.x, low.x, high.x), std::clamp(point.y, low.y, high.y)};
    // Of equal distances the first in this order wins.
    const std::pair<float, Direction> sides[] = {{high.x - point.x, Direction::Right},
                                                 {point.x - low.x, Direction::Left},
                                                 {point.y - low.y, Direction::Bottom},
                                                 {high.y - point.y, Direction::Top}};
    direction_ = std::min_element(std::begin(sides), std::end(sides), [](auto& a, auto& b) {
                     return a.first < b.first;
                 })->second;
    sideStart_ = position_ = getCorner(direction_);
    // The dot product keeps only the part along the side. In the clockwise walk of that rectangle,
    // (5, 0.5) is clamped to (2, 0.5) on the right side, which begins at (2, 1), so the distance
    // is 0.5.
    distance_ = (point - sideStart_).dot(getCurrentDirectionNormal());
}

int RectShapeTranversal::getClosestSide(Vec2 point) const {
    const Vec2 low = Vec2(size_) * -anchor_, high = low + Vec2(size_);
    point = {std::clamp(point.x, low.x, high.x), std::clamp(point.y, low.y, high.y)};
    const float right = high.x - point.x;  // top and bottom are measured against this one only
    if (high.y - point.y < right) return 2;
    if (point.y - low.y < right) return 3;
    // On a tie with the left, as in the middle, the right side wins.
    return right <= point.x - low.x ? 1 : 0;
}

Vec2 RectShapeTranversal::getDirectionNormal(Direction direction) const {
    const Side* side = sideOf(direction, counterClockwise_);
    return side ? side->travel : Vec2();
}

Direction RectShapeTranversal::getNextDirection(Direction direction) const {
    const Side* side = sideOf(direction, counterClockwise_);
    return side ? side->next : Direction::Top;
}

Vec2 RectShapeTranversal::getCorner(Direction direction) const {
    const Side* side = sideOf(direction, counterClockwise_);
    return side ? (side->start - anchor_) * Vec2(size_) : Vec2();
}

}  // namespace muvex
