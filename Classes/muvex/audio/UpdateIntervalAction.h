#pragma once

#include "muvex/model/actions/NodeActions.h"

namespace muvex {

// The course of a sound's fade: its function gets the progress from 0 to 1.
class UpdateIntervalAction : public UpdateAction {
public:
    static UpdateIntervalAction* create(float seconds, const std::function<void(float)>& function) {
        auto* action = new UpdateIntervalAction;
        return engine::created(action, action->initWithDuration(seconds, function));
    }
};

}  // namespace muvex
