/*
 * Tells a tap from a drag by where the touch begins and ends; a finger that strays and returns
 * still taps.
 */
#include "muvex/controller/input/TapInputHandler.h"

#include "muvex/model/events/EventDispatcher.h"

namespace muvex {

void TapInputHandler::init() {
    auto* listener = engine::TouchListener::create();
    listener->onTouchBegan = [this](engine::Touch* touch, engine::Event*) {
        tapStart_ = touch->getLocation();
        return true;
    };
    listener->onTouchEnded = [this](engine::Touch* touch, engine::Event*) {
        constexpr float FURTHEST = 5;
        // Ending 3 across and 4 up gives 9 + 16 = 25, which is already too far.
        if (touch->getLocation().distanceSquared(tapStart_) >= FURTHEST * FURTHEST) return;
        EventDispatcher::dispatchEvent(Event::ON_INPUT_TAP);
    };
    listeners_.add(listener);
}

}  // namespace muvex
