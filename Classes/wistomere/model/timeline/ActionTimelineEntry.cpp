/*
 * Shows an action at the progress that fits the story's time. change() starts a copy on the node
 * when the entry is first reached, and follow() then sets its progress, forwards or backwards.
 */
#include "wistomere/model/timeline/ActionTimelineEntry.h"

#include "muvex/utils/Assertion.h"

#include <algorithm>

namespace wistomere {

ActionTimelineEntry::ActionTimelineEntry(float start, engine::Node* node, engine::FiniteAction* action)
    : IntervalTimelineEntry(start, start + action->getDuration()), node_(node), template_(action) {}

void ActionTimelineEntry::change(float from, float to) {
    if (!muvex::Assertion::make(from != to)) return;
    if (getEndTime() == getStartTime()) return runAtOnce(from < to);
    if (!running_) {
        running_ = template_->clone();
        running_->startWithTarget(node_);
    }
    follow(to);
}

void ActionTimelineEntry::follow(float time) {
    if (!running_ || getEndTime() == getStartTime()) return;
    // From 2 to 4 seconds, time 3 gives 0.5; times outside are held at the ends.
    running_->update(std::clamp((time - getStartTime()) / (getEndTime() - getStartTime()), 0.0f, 1.0f));
}

void ActionTimelineEntry::runAtOnce(bool forward) {
    // Here running_ only marks that the action is done, so it isn't applied twice.
    if (forward == (running_ != nullptr)) return;
    running_ = forward ? template_.get() : nullptr;
    if (engine::FiniteAction* action = forward ? template_->clone() : template_->reverse()) {
        action->startWithTarget(node_);
        action->update(1);
    }
}

}  // namespace wistomere
