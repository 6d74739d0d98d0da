#pragma once

#include "muvex/model/core/vars/AtomicRef.h"

#include <cstdint>
#include <functional>
#include <vector>

class b2World;

namespace muvex {

class CollisionWorldPreSolveListener : public engine::Ref {
public:
    CollisionWorldPreSolveListener(engine::Ref* owner, std::function<void(float)> callback)
        : owner(owner), callback(std::move(callback)) {}

    bool removed = false;
    AtomicRef<engine::Ref*> owner;
    std::function<void(float)> callback;
};

// Turns frame times into fixed physics steps, so that a game plays the same at any frame rate.
// Replays derive from it and step as recorded.
class CollisionWorldTimeStepSupplier : public engine::Ref {
public:
    virtual void step(float dt, b2World* world);

    virtual float getTime() { return time_; }  // seconds fed in so far
    virtual uint64_t getStepCount() { return stepCount_; }
    virtual float getStepDurationSeconds() { return stepDuration_; }
    virtual void setStepTimeScale(float scale) { timeScale_ = scale; }  // 0 halts the physics

    // Called before every step with the frame's time; listeners may add and remove each other.
    virtual void addPreSolveListener(engine::Ref* owner, const std::function<void(float)>& callback, bool = false);
    virtual void removePreSolveListener(engine::Ref* owner);
    virtual void removeAllPreSolveListeners();

protected:
    void callPreSolveListeners(float dt);

    uint64_t stepCount_ = 0;
    float stepDuration_ = 1.0f / 120;
    float accumulator_ = 0;  // time received and not yet simulated
    float time_ = 0;
    float timeScale_ = 1;

private:
    std::vector<AtomicRef<CollisionWorldPreSolveListener*>> listeners_;
};

}  // namespace muvex
