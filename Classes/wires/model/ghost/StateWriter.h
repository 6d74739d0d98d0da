#pragma once

#include "engine/base/RefPtr.h"
#include "wires/model/ghost/StateTimeline.h"

#include <functional>

namespace muvex {
class Path;
}
namespace wires {
class PlayerBird;
}

namespace wires::ghost {

struct StateWriterContext {
    PlayerBird* bird = nullptr;
    muvex::Path* path = nullptr;
    engine::RefPtr<StateTimeline> timeline;
};

// Records a run: every hop, and where the player is after every touch. The rest follows from the rules.
class StateWriter {
public:
    // It needs both before it records.
    void setContext(StateWriterContext context);  // what the bird did before doesn't count
    void setTimeStepSupplier(std::function<int64_t()> supplier) { step_ = std::move(supplier); }
    void setExpirationTimePeriod(float /* seconds */) {}  // a recording is kept whole

    void updateFrame();  // before every physics step; a touch that comes with a hop waits for the next
    StateTimeline* getTimeline() const { return context_.timeline; }

private:
    void saveHopState();
    void saveNodeState();

    StateWriterContext context_;
    std::function<int64_t()> step_;
    int lastHop_ = 0;
    int lastCollision_ = 0;
};

}  // namespace wires::ghost
