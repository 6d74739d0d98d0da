/*
 * Keeps a touch's start, previous and present location in design units, y up, and converts from
 * and to view coordinates.
 */
#include "engine/input/Touch.h"

#include "engine/render/Screen.h"

namespace engine {

namespace {

// Its own inverse: with a height of 640, y 100 becomes 540 and 540 becomes 100.
Vec2 flipped(const Vec2& point) { return {point.x, Screen::get().designSize.height - point.y}; }

}  // namespace

Touch* Touch::create(int id, const Vec2& location) {
    auto* touch = autoreleased(new Touch);
    touch->id_ = id;
    touch->location_ = touch->previous_ = touch->start_ = location;
    return touch;
}

Vec2 Touch::getLocationInView() const { return flipped(location_); }

void Touch::moveTo(const Vec2& location) {
    started_ = true;
    previous_ = std::exchange(location_, location);
}

void Touch::setTouchInfo(int id, float xInView, float yInView) {
    id_ = id;
    // Read before moveTo(), which sets started_.
    const bool first = !started_;
    moveTo(flipped({xInView, yInView}));
    if (first) previous_ = start_ = location_;
}

}  // namespace engine
