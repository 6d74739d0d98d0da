#pragma once

#include "engine/base/RefPtr.h"
#include "engine/frame/ActionManager.h"
#include "engine/frame/Scheduler.h"

namespace wires {

// Stops everything that moves, exactly where it is, and gives the engine a second clock meanwhile. Nodes that are made
// during the pause run on that one, and so stand still for good after it: they have to leave with the pause.
class FrozenPause {
public:
    ~FrozenPause();

    void freeze();
    void thaw();  // does nothing unless it is frozen
    bool isFrozen() const { return gameScheduler_ != nullptr; }

private:
    engine::RefPtr<engine::Scheduler> gameScheduler_;  // these three while it is frozen
    engine::RefPtr<engine::ActionManager> gameActions_;
    engine::Scheduler::Targets pausedTargets_;
    engine::RefPtr<engine::Scheduler> pauseScheduler_;
    engine::RefPtr<engine::ActionManager> pauseActions_;
};

}  // namespace wires
