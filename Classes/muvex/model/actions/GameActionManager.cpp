/*
 * Keeps the list of started steps and moves chains along it: running a step lists it and calls its
 * run, while finishing it calls its end, runs its successor and only then takes it off the list.
 * Lookups by tag search the same list, so a step that is linked but not yet started can't be
 * found.
 */
#include "muvex/model/actions/GameActionManager.h"

#include "muvex/model/actions/Action.h"
#include "muvex/utils/Assertion.h"

#include <algorithm>

namespace muvex {

GameActionManager::GameActionManager() = default;
GameActionManager::~GameActionManager() = default;

void GameActionManager::runAction(Action* action) {
    running_.emplace_back(action);
    action->run();
}

void GameActionManager::runActions(Action** steps, int count) {
    if (count <= 0) return;
    // Three steps become 0 to 1 and 1 to 2; the last one keeps whatever successor it had.
    for (int i = 0; i + 1 < count; ++i) steps[i]->setNext(steps[i + 1]);
    runAction(steps[0]);
}

void GameActionManager::finishAction(Action* action) {
    if (std::find(running_.begin(), running_.end(), action) == running_.end()) return;

    const AtomicRef<Action*> step = action;
    Assertion::make(step->running_, "it was never started");
    step->running_ = false;
    step->end();
    // The successor starts before this step leaves the list. Steps that take no time finish in that call.
    if (step->next_) runAction(step->next_);
    // Searched again, because starting the successor may have changed the list and made the
    // earlier position invalid.
    auto found = std::find(running_.begin(), running_.end(), action);
    if (found != running_.end()) running_.erase(found);
}

void GameActionManager::finishActionByTag(int tag, bool force) {
    Action* action = getActionByTag(tag);
    if (action && (force || action->isRunning())) finishAction(action);
}

Action* GameActionManager::getActionByTag(int tag) {
    for (const auto& action : running_) {
        if (action->getTag() == tag) return action;
    }
    return nullptr;
}

void GameActionManager::dropAllActions() {
    // A copy, since finishAction erases from the list during the loop.
    const auto actions = running_;
    for (const auto& action : actions) {
        if (!action->isRunning()) continue;
        action->setNext(nullptr);
        finishAction(action);
    }
    // The list is already empty when these last references go, so a call back from a destructor
    // finds nothing in it.
    const auto rest = std::exchange(running_, {});
}

}  // namespace muvex
