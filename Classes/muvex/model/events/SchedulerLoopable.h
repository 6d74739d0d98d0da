#pragma once

#include "muvex/model/core/loop/LoopableManager.h"
#include "muvex/model/core/loop/Updatable.h"

namespace muvex {

// A node's function that the event scheduler calls in each of its passes.
class SchedulerLoopable : public Updatable {
public:
    using Updatable::Updatable;
};

class SchedulerLoopableManager : public LoopableManager<float> {
protected:
    Loopable<float>* createLoopable(Context* context) override {
        return autoreleased(new SchedulerLoopable(context->owner, context->callback, context->existenceTest));
    }
};

}  // namespace muvex
