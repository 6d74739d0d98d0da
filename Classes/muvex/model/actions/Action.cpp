/*
 * Takes a step through its life: runAction() and finish() go to the session's manager, while run()
 * marks the step as running and then calls its start().
 */
#include "muvex/model/actions/Action.h"

#include "muvex/model/actions/GameActionManager.h"
#include "muvex/model/state/GameplaySession.h"
#include "muvex/utils/Assertion.h"

namespace muvex {

int Action::indexGenerator = 0;

Action* Action::tag(int tag) {
    tag_ = tag;
    return this;
}

void Action::setNext(Action* next) {
    // Clearing the successor or setting the same one again passes; swapping it for another
    // doesn't.
    Assertion::make(!next || !next_ || next_ == next, "the old successor is lost");
    next_ = next;
}

Action* Action::getLast() {
    // The chain must not lead back into itself, or this loop never ends.
    Action* last = this;
    while (last->next_) last = last->next_;
    return last;
}

void Action::runAction() { GameplaySession::getInstance()->getActionManager()->runAction(this); }

void Action::run() {
    Assertion::make(!running_);
    running_ = true;
    start();
}

void Action::schedule(GameActionManager*) { run(); }

void Action::finish() { GameplaySession::getInstance()->getActionManager()->finishAction(this); }

void Action::resetFields() {
    tag_ = 0;
    running_ = false;
    next_ = nullptr;
}

}  // namespace muvex
