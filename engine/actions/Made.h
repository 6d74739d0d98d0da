#pragma once

#include "engine/frame/Action.h"

namespace engine {

// Ends the `create` of an action that takes time. Null for a time that is no number.
template <typename T>
T* made(T* action, float seconds) {
    if (!action->initWithDuration(seconds)) {
        action->release();
        return nullptr;
    }
    return autoreleased(action);
}

}  // namespace engine
