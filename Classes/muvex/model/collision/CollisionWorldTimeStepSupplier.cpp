/*
 * Scaled frame time, cut at a longest frame, gathers in an accumulator that is spent in steps of
 * equal length; the remainder waits for the next frame. Ahead of each step the listeners run in
 * the order they were added. Removal by owner only marks a listener, and the next pass over the
 * list takes it out.
 */
#include "muvex/model/collision/CollisionWorldTimeStepSupplier.h"

#include "engine/physics/Physics.h"
#include "muvex/utils/Assertion.h"

#include <algorithm>

namespace muvex {

void CollisionWorldTimeStepSupplier::step(float dt, b2World* world) {
    constexpr float LONGEST_FRAME = 0.025f;  // a hitch slows the game down for a moment and never makes it jump
    const float time = std::min(timeScale_ * dt, LONGEST_FRAME);
    accumulator_ += time;
    time_ += time;
    // At 1/120 s a step, a frame at the 0.025 s limit pays for about three steps, and a very short
    // one may pay for none.
    while (accumulator_ >= stepDuration_) {
        callPreSolveListeners(time);
        engine::physics::step(world, stepDuration_, 8, 3);
        ++stepCount_;
        accumulator_ -= stepDuration_;
    }
}

void CollisionWorldTimeStepSupplier::callPreSolveListeners(float dt) {
    for (size_t i = 0; i < listeners_.size();) {
        // The copy holds the listener during its callback, which may add others and so move the
        // vector's elements.
        const AtomicRef<CollisionWorldPreSolveListener*> listener = listeners_[i];
        if (listener->removed) {
            listeners_.erase(listeners_.begin() + static_cast<std::ptrdiff_t>(i));
            continue;
        }
        listener->callback(dt);
        ++i;
    }
}

void CollisionWorldTimeStepSupplier::addPreSolveListener(engine::Ref* owner, const std::function<void(float)>& callback,
                                                         bool) {
    Assertion::make(owner != nullptr, "nobody could remove it");
    listeners_.emplace_back(autoreleased(new CollisionWorldPreSolveListener(owner, callback)));
}

void CollisionWorldTimeStepSupplier::removePreSolveListener(engine::Ref* owner) {
    // Erasing here would shift the entries under a pass that is still running.
    for (auto& listener : listeners_) {
        if (listener->owner == owner) listener->removed = true;
    }
}

void CollisionWorldTimeStepSupplier::removeAllPreSolveListeners() { const auto last = std::exchange(listeners_, {}); }

}  // namespace muvex
