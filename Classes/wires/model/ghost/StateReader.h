#pragma once

#include "muvex/model/collision/CollisionWorldTimeStepSupplier.h"
#include "wires/model/ghost/StateTimeline.h"

namespace muvex {
class Path;
}
namespace wires {
class Hopper;
}

namespace wires::ghost {

// Whoever makes the reader keeps these alive.
struct StateReaderContext {
    Hopper* bird = nullptr;
    muvex::Path* path = nullptr;
    StateTimeline* timeline = nullptr;
};

// Plays a recording on a ghost, and uses it up in doing so.
class StateReader : public engine::Ref {
public:
    static StateReader* create(const StateReaderContext& context);
    void setContext(const StateReaderContext& context) { context_ = context; }

    bool hasNext() const { return peekNext() != nullptr; }
    const State* peekNext() const { return context_.timeline->front(); }
    bool isNextDue(int64_t step) const { return hasNext() && peekNext()->step <= step; }
    State next() { return context_.timeline->shift(); }
    void applyState(const State& state);

    muvex::CollisionWorldTimeStepSupplier* createCollisionWorldTimeStepSupplier();

private:
    StateReaderContext context_;
};

// Steps a world and plays the reader on it, all by itself: no listeners, no slow motion.
class StateReaderCollisionWorldTimeStepSupplier : public muvex::CollisionWorldTimeStepSupplier {
public:
    static StateReaderCollisionWorldTimeStepSupplier* create(StateReader* reader);

    void step(float dt, b2World* world) override;

private:
    engine::RefPtr<StateReader> reader_;
};

}  // namespace wires::ghost
