#pragma once

#include "engine/frame/Action.h"

namespace engine {

// Ends every `create` of this room: the new action gets its time and goes to the autorelease pool. Null for a time
// that is no number.
template <typename T>
T* made(T* action, float seconds) {
    if (!action->initWithDuration(seconds)) {
        action->release();
        return nullptr;
    }
    action->autorelease();
    return action;
}

template <typename T>
T* made(T* action) {
    action->autorelease();
    return action;
}

}  // namespace engine
