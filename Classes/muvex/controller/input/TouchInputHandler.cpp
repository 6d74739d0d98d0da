/*
 * Stores the touch locations it is given and derives swipes from them. beginJump() arms one swipe
 * and didSwipeOccur() uses it up; TiltInputHandler arms it at each touch begin.
 */
#include "muvex/controller/input/TouchInputHandler.h"

#include "muvex/utils/TimerUtils.h"

#include <utility>

namespace muvex {

void TouchInputHandler::init() { reloadState(); }

void TouchInputHandler::reloadState() { jumpController_ = autoreleased(new PlayerJumpController); }

void TouchInputHandler::beginJump() {
    jumpStartTick_ = static_cast<float>(TimerUtils::getTimeTick());
    swipePending_ = true;
}

bool TouchInputHandler::didSwipeOccur() {
    constexpr float SHORTEST_SWIPE = 8;
    // A move of exactly 8 units gives 64, not more than 64, and leaves the swipe pending.
    if (getTouchBeginMoveDelta().lengthSquared() <= SHORTEST_SWIPE * SHORTEST_SWIPE) return false;
    return std::exchange(swipePending_, false);
}

void TiltInputHandler::onTouchBegin(const engine::Vec2& location) {
    TouchInputHandler::onTouchBegin(location);
    beginJump();
}

void TiltInputHandler::onTouchEnd(const engine::Vec2& location) {
    TouchInputHandler::onTouchEnd(location);
    endJump();
}

}  // namespace muvex
