/*
 * Draws the tap event's id from the dispatcher's counter during static initialisation.
 */
#include "muvex/model/events/Event.h"

#include "muvex/model/events/EventDispatcher.h"

namespace muvex {

int Event::ON_INPUT_TAP = EventDispatcher::registerEventName();

}  // namespace muvex
