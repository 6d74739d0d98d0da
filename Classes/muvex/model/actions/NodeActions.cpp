/*
 * Implements actions that turn time or progress into a change on their target node. Most of them
 * do their work in update, but FollowNode overrides step and works from the frame time itself. The
 * time-aware wrapper keeps its own clock: step passes the frame time to advance, with its sign
 * turned in NegateTime, and advance computes the progress that update forwards to the wrapped
 * action. The create functions that take settings run the object's init and pass its result on to
 * engine::created.
 */
#include "muvex/model/actions/NodeActions.h"

#include "engine/scene/Node.h"
#include "muvex/model/core/ScreenObject.h"
#include "muvex/model/entities/CollisionEntity.h"
#include "muvex/utils/Assertion.h"

#include <algorithm>
#include <cmath>

namespace muvex {

UpdateAction* UpdateAction::create(float duration, const std::function<void(float)>& callback) {
    auto* action = new UpdateAction;
    return engine::created(action, action->initWithDuration(duration, callback));
}

bool UpdateAction::initWithDuration(float duration, const std::function<void(float)>& callback) {
    callback_ = callback;
    return IntervalAction::initWithDuration(duration);
}

UpdateAction* UpdateAction::clone() const { return create(getDuration(), callback_); }

void UpdateAction::update(float progress) {
    if (getTarget()) callback_(progress);
}

FollowNode* FollowNode::create(engine::Node* followed, const engine::Vec2& offset, float factor) {
    auto* action = new FollowNode;
    return engine::created(action, action->init(followed, offset, factor));
}

bool FollowNode::init(engine::Node* followed, const engine::Vec2& offset, float factor) {
    followed_ = followed;
    offset_ = offset;
    factor_ = factor;
    return true;
}

FollowNode* FollowNode::clone() const { return create(followed_, offset_, factor_); }

// With nothing to follow it is done at once, so it needs no duration.
bool FollowNode::isDone() const { return !followed_ || !followed_->getParent(); }

void FollowNode::step(float dt) {
    if (!followed_ || !getTarget()) return;
    // Both positions are used as they are, with no conversion between parents, so the two nodes
    // need parents that share a coordinate space.
    const engine::Vec2 goal = followed_->getPosition() + offset_;
    // With a factor of 0.1, a frame of 1/60 s covers a tenth of the remaining way and one of 1/30
    // s a fifth. A frame of half a second would give 3, which is cut to 1.
    const float share = std::min(1.0f, factor_ * dt * 60);  // a long frame ends at the goal, not beyond it
    getTarget()->setPosition(getTarget()->getPosition().lerp(goal, share));
}

ResizeTo* ResizeTo::create(float duration, float width, float height) {
    auto* action = new ResizeTo;
    return engine::created(action, action->initWithDuration(duration, width, height));
}

bool ResizeTo::initWithDuration(float duration, float width, float height) {
    end_ = {width, height};
    return IntervalAction::initWithDuration(duration);
}

ResizeTo* ResizeTo::clone() const { return create(getDuration(), end_.width, end_.height); }

void ResizeTo::startWithTarget(engine::Node* target) {
    IntervalAction::startWithTarget(target);
    // Read at the start and not in init, so the animation begins at the size the target has by
    // then. From 100 to 40 the change is -60, and half the progress gives 70.
    start_ = target->getContentSize();
    change_ = end_ - start_;
}

void ResizeTo::update(float progress) {
    if (getTarget()) getTarget()->setContentSize(start_ + change_ * progress);
}

RemoveFromView* RemoveFromView::create() { return autoreleased(new RemoveFromView); }

void RemoveFromView::update(float) {
    // The cast gives null for a missing target as well as for one of another class, and the call
    // below is made only when the check passes.
    auto* object = dynamic_cast<ScreenObject*>(getTarget());
    if (Assertion::make(object != nullptr, "only screen objects are in the view")) object->removeFromView();
}

FreeBody* FreeBody::create() { return autoreleased(new FreeBody); }

void FreeBody::update(float) {
    auto* entity = dynamic_cast<CollisionEntity*>(getTarget());
    if (Assertion::make(entity != nullptr, "only collision entities have a body")) entity->freeBody();
}

SetZOrder* SetZOrder::create(int z) {
    auto* action = new SetZOrder;
    return engine::created(action, action->init(z));
}

bool SetZOrder::init(int z) {
    zOrder_ = z;
    return true;
}

void SetZOrder::update(float) { getTarget()->setLocalZOrder(zOrder_); }

BoundAwareIntervalAction* BoundAwareIntervalAction::create(engine::FiniteAction* action) {
    auto* wrapper = new BoundAwareIntervalAction;
    // The wrapper drives a copy, so the state of the action passed in isn't touched.
    return engine::created(wrapper, wrapper->initWithAction(action->clone()));
}

bool BoundAwareIntervalAction::initWithAction(engine::FiniteAction* action) {
    inner_ = action;
    return initWithDuration(action->getDuration());
}

// No clone of the inner action is needed here, because create makes one.
BoundAwareIntervalAction* BoundAwareIntervalAction::clone() const { return create(inner_); }

engine::IntervalAction* BoundAwareIntervalAction::reverse() const {
    // Null when the inner action is finite but not an interval action.
    return dynamic_cast<engine::IntervalAction*>(inner_->clone());
}

void BoundAwareIntervalAction::startWithTarget(engine::Node* target) {
    IntervalAction::startWithTarget(target);
    // Clearing the clock and both flags lets the same wrapper run again after it has ended.
    time_ = 0;
    started_ = false;
    ended_ = false;
    if (inner_) inner_->startWithTarget(target);
}

void BoundAwareIntervalAction::stop() {
    if (inner_) inner_->stop();
    IntervalAction::stop();
}

void BoundAwareIntervalAction::update(float progress) {
    if (inner_) inner_->update(progress);
}

// The first call adds no time, so the action is shown at its starting point. With a duration of 2
// and steps of 0.5 the progress goes 0, 0.25, 0.5, 0.75, 1, and the fifth call ends it. Going back
// to exactly 0 doesn't end it, but a time below 0 does, with the progress held at 0.
void BoundAwareIntervalAction::advance(float dt) {
    if (ended_) return;
    if (started_) time_ += dt;
    started_ = true;

    const float duration = getDuration();
    // A duration of 0 can't be divided by; it gives progress 1 and ends on the first call.
    const float progress = duration > 0 ? std::clamp(time_ / duration, 0.0f, 1.0f) : time_ < 0 ? 0.0f : 1.0f;
    const AtomicRef<engine::Action*> alive = this;  // the inner action may end this one
    update(progress);
    // Set after the update, so the last progress value still reaches the inner action before
    // isDone turns true.
    ended_ = time_ >= duration || time_ < 0;
}

NegateTime* NegateTime::create(engine::FiniteAction* action) {
    auto* wrapper = new NegateTime;
    return engine::created(wrapper, wrapper->initWithAction(action->clone()));
}

NegateTime* NegateTime::clone() const { return create(inner_); }

ReversibleCallFunc* ReversibleCallFunc::create(const std::function<void(bool)>& callback, bool reversed) {
    auto* action = new ReversibleCallFunc;
    return engine::created(action, action->initWithFunction(callback, reversed));
}

bool ReversibleCallFunc::initWithFunction(const std::function<void(bool)>& callback, bool reversed) {
    callback_ = callback;
    reversed_ = reversed;
    return true;
}

void ReversibleCallFunc::execute() {
    // Calling an empty std::function would throw, so an action without a callback does nothing.
    if (callback_) callback_(reversed_);
}

}  // namespace muvex
