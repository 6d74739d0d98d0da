/*
 * Registers the score event's id during static initialization, so the dispatcher's registration
 * must work before main() runs, and creates autoreleased events.
 */
#include "muvex/model/state/GameLevelEvent.h"

#include "muvex/model/core/vars/AtomicRef.h"
#include "muvex/model/events/EventDispatcher.h"

namespace muvex {

int GameLevelEvent::EVENT_SCORE_CHANGED = EventDispatcher::registerEventName();

GameLevelEvent* GameLevelEvent::create(int id, engine::Ref* sender) {
    return autoreleased(new GameLevelEvent(id, sender));
}

}  // namespace muvex
