/*
 * Turns steps into entries of one timeline. unit_ is the time at which the next step is written,
 * and steps that don't move it share a moment. Each animation and state is written together with
 * the one before it, so that the timeline can also run backwards.
 */
#include "torvid/model/actors/ActionTimelineBuilder.h"

namespace torvid::model {

using action::Timeline;

void ActionTimelineBuilder::createAnimation(const std::string& name, Rounds rounds, float seconds, Start start) {
    // A loop with 0 seconds stays at 0, so the next step starts together with it.
    if (seconds == 0 && rounds == ONCE) seconds = object_->getNode()->getAnimationDuration(name);
    timeline_->addEntry(Timeline::createChangeAnimationEntry(object_->getNode(), lastAnimation_, name, unit_,
                                                             rounds == LOOP, start == QUEUED));
    unit_ += seconds;
    lastAnimation_ = name;
}

void ActionTimelineBuilder::createState(const std::string& name) {
    // The earlier state is fixed while the script is written, not when the step runs. After "walk"
    // and then "stand", running back over the second step sets "walk" again.
    createFunction([actor = object_, before = std::exchange(lastState_, name), name](bool forward) {
        actor->state = forward ? name : before;
    });
}

void ActionTimelineBuilder::createCondition(std::function<bool(bool)> isMet) {
    unit_ += 0.05f;  // among steps of one moment a condition comes first, and would hold back those before it
    timeline_->addEntry(Timeline::createBlockingFunctionEntry(std::move(isMet), unit_));
    // build() compares this with the final time to see whether a step that takes time followed the
    // condition.
    lastCondition_ = unit_.getCurrentValue();
}

void ActionTimelineBuilder::createFunction(std::function<void(bool)> function) {
    timeline_->addEntry(Timeline::createFunctionEntry(std::move(function), unit_));
}

void ActionTimelineBuilder::createAction(engine::Action* action) {
    timeline_->addEntry(Timeline::createActionEntry(object_->getNode(), action, unit_, true));
}

ActionTimeline* ActionTimelineBuilder::build() {
    // Waiting at the very end would pass for being done.
    if (lastCondition_ == unit_.getCurrentValue())
        timeline_->addEntry(Timeline::createFunctionEntry([](bool) {}, unit_ + 0.001f));
    timeline_->addNode(object_->getNode());
    timeline_->setup();
    return ActionTimeline::create(object_, timeline_);
}

}  // namespace torvid::model
