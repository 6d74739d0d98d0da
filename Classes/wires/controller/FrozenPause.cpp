/*
 * Swaps the director's scheduler and action manager for a second pair during a pause and puts the
 * game's own pair back afterwards. The second pair is made at the first freeze and kept for later
 * ones.
 */
#include "wires/controller/FrozenPause.h"

#include "engine/app/Director.h"
#include "muvex/model/events/EventScheduler.h"

namespace wires {

FrozenPause::~FrozenPause() {
    if (pauseScheduler_) pauseScheduler_->unscheduleAll(pauseActions_.get());
}

void FrozenPause::freeze() {
    // A second freeze would store the pause's clock as the game's, and the real one would be lost.
    if (isFrozen()) return;
    if (!pauseScheduler_) {
        pauseScheduler_ = engine::Scheduler::create();
        pauseActions_ = engine::ActionManager::create();
        // The new action manager moves nothing until its scheduler drives it.
        pauseScheduler_->scheduleUpdate(pauseActions_.get(), 0, false, [this](float dt) { pauseActions_->update(dt); });
    }
    auto& director = engine::Director::get();
    gameScheduler_ = director.getScheduler();
    gameActions_ = director.getActionManager();
    pausedTargets_ = gameScheduler_->pauseAllTargets();
    director.setScheduler(pauseScheduler_);
    director.setActionManager(pauseActions_);
}

void FrozenPause::thaw() {
    if (!isFrozen()) return;
    engine::Director::get().setActionManager(std::exchange(gameActions_, nullptr));
    engine::Director::get().setScheduler(gameScheduler_);
    // With `gameScheduler_` null, isFrozen() is false again.
    std::exchange(gameScheduler_, nullptr)->resumeTargets(std::exchange(pausedTargets_, {}));
    // A new call brings those that were put off meanwhile along to the game's clock.
    muvex::EventScheduler::scheduleFunction([] {}, 0);
}

}  // namespace wires
