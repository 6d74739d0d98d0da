/*
 * Ties the two ends of a self-removing listener together: going stale takes it out of the
 * dispatcher, and being dropped by the dispatcher makes it stale.
 */
#include "muvex/model/events/EventListenerHolder.h"

#include "muvex/model/events/EventDispatcher.h"
#include "muvex/utils/Assertion.h"

namespace muvex {

bool EventLoopable::loop(Event*) {
    Assertion::fail();  // events reach it through `dispatch`
    return false;
}

bool EventLoopable::markAsStale() {
    if (!ExistanceLoopable::markAsStale()) return false;
    EventDispatcher::deleteListener(this);
    return true;
}

void EventLoopable::dispatch(Event* event) {
    if (!isStale()) callback_(event);
}

// Calls the base version, since the override would turn to the dispatcher again.
void EventLoopable::handleDeactivated() { ExistanceLoopable::markAsStale(); }

}  // namespace muvex
