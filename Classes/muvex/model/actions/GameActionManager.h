#pragma once

#include "engine/base/Ref.h"
#include "muvex/model/core/vars/AtomicRef.h"

#include <vector>

namespace muvex {

class Action;

// Runs scripted steps: it starts the first of a chain and then each next one when the one before it
// finishes.
class GameActionManager : public engine::Ref {
public:
    GameActionManager();
    ~GameActionManager() override;

    void runAction(Action* action);
    void runActions(Action** steps, int count);  // links them into one chain first
    void finishAction(Action* action);           // harmless when it has finished already
    // Finishes the first listed step with that tag, when it is running or force is set.
    void finishActionByTag(int tag, bool force);
    Action* getActionByTag(int tag);
    void dropAllActions();  // finishes what runs; no successor starts

private:
    std::vector<AtomicRef<Action*>> running_;  // in the order in which they started
};

}  // namespace muvex
