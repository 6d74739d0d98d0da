/*
 * Gives Pickup the clock's picture, 30 wide, and announces the taking by an event that carries the
 * clock itself.
 */
#include "vashtel/model/pickups/Clock.h"

#include "muvex/model/events/EventDispatcher.h"

namespace vashtel {

int Clock::CollisionType = -1;
int Clock::ON_CLOCK_PICKEDUP = muvex::EventDispatcher::registerEventName();

Clock* Clock::create() {
    auto* clock = new Clock;
    return engine::created(clock, clock->initWithPicture("entities/klepsydra.png", 30));
}

void Clock::onTaken() { muvex::EventDispatcher::dispatchEvent(ON_CLOCK_PICKEDUP, this); }

}  // namespace vashtel
