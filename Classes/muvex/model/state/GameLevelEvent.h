#pragma once

#include "muvex/model/events/Event.h"

namespace muvex {

// What happens to a level: an event with an id and a sender, and no more.
class GameLevelEvent : public Event {
public:
    static int EVENT_SCORE_CHANGED;

    GameLevelEvent(int id, engine::Ref* sender) : Event(id, sender) {}
    static GameLevelEvent* create(int id, engine::Ref* sender);
};

}  // namespace muvex
