/*
 * Steps that wait, call a function, remove the node or feed a running number to a function. The
 * waiting and the number take time and are built through made; the other two act in a single
 * update. Clones and reversed copies are built anew from the stored arguments.
 */
#include "engine/actions/StepActions.h"

#include "engine/actions/Made.h"
#include "engine/scene/Node.h"

namespace engine {

Delay* Delay::create(float seconds) { return made(new Delay, seconds); }

Delay* Delay::clone() const { return create(getDuration()); }

Delay* Delay::reverse() const { return create(getDuration()); }

Call* Call::create(std::function<void()> function) {
    auto* call = new Call;
    // Moved in, since the parameter is already a copy of its own.
    call->function_ = std::move(function);
    return autoreleased(call);
}

Call* Call::clone() const { return create(function_); }

Call* Call::reverse() const { return create(function_); }

void Call::update(float) {
    // Calling an empty std::function would throw, so an empty one is passed over.
    if (function_) function_();
}

RemoveSelf* RemoveSelf::create(bool cleanup) {
    auto* action = new RemoveSelf;
    action->cleanup_ = cleanup;
    return autoreleased(action);
}

RemoveSelf* RemoveSelf::clone() const { return create(cleanup_); }

RemoveSelf* RemoveSelf::reverse() const { return create(cleanup_); }

void RemoveSelf::update(float) {
    if (getTarget()) getTarget()->removeFromParent(cleanup_);
}

FloatAction* FloatAction::create(float seconds, float from, float to, std::function<void(float)> function) {
    auto* action = new FloatAction;
    action->from_ = from;
    action->to_ = to;
    action->function_ = std::move(function);
    return made(action, seconds);
}

FloatAction* FloatAction::clone() const { return create(getDuration(), from_, to_, function_); }

// Swaps the ends: 0 to 10 becomes 10 to 0, with the same function.
FloatAction* FloatAction::reverse() const { return create(getDuration(), to_, from_, function_); }

void FloatAction::update(float progress) {
    if (function_) function_(progress == 1 ? to_ : from_ + (to_ - from_) * progress);
}

}  // namespace engine
