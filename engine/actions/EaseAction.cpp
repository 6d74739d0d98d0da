/*
 * Runs an inner action along a curve. Time reaches seek() in seconds, becomes a progress from the
 * length, and update() bends that progress before handing it to the inner action. The length is
 * the inner action's own, so only the pace in between changes.
 */
#include "engine/actions/EaseAction.h"

#include "engine/base/Log.h"

#include <cmath>

namespace engine {

EaseAction* EaseAction::create(IntervalAction* action, EaseType type, Rate kind, float rate) {
    if (!action) {
        assertion();
        return nullptr;
    }
    auto* ease = new EaseAction;
    ease->inner_ = Member(action);
    ease->type_ = type;
    ease->rateKind_ = kind;
    ease->rate_ = rate;
    ease->setLength(ease->inner_.length());
    return autoreleased(ease);
}

EaseAction* EaseAction::create(EaseType type, IntervalAction* action) { return create(action, type, Rate::None, 1); }

EaseAction* EaseAction::createIn(float rate, IntervalAction* action) {
    return create(action, EaseType::Linear, Rate::In, rate);
}

EaseAction* EaseAction::createOut(float rate, IntervalAction* action) {
    return create(action, EaseType::Linear, Rate::Out, rate);
}

EaseAction* EaseAction::clone() const { return create(getInnerAction()->clone(), type_, rateKind_, rate_); }

EaseAction* EaseAction::reverse() const {
    IntervalAction* back = getInnerAction()->reverse();
    if (!back) return nullptr;
    // Seen backwards, a slow beginning is a slow end, so In and Out change places.
    const Rate kind = rateKind_ == Rate::In ? Rate::Out : rateKind_ == Rate::Out ? Rate::In : rateKind_;
    return create(back, mirrored(type_), kind, rate_);
}

void EaseAction::startWithTarget(Node* target) {
    GroupAction::startWithTarget(target);
    inner_.action->startWithTarget(target);
}

void EaseAction::stop() {
    GroupAction::stop();
    if (inner_.action->getTarget()) inner_.action->stop();
}

void EaseAction::update(float progress) {
    // After a stop the inner action has lost its target. setTarget() gives it back without a new
    // start, which would take the present values as the beginning.
    if (!inner_.action->getTarget()) inner_.action->setTarget(getTarget());
    switch (rateKind_) {
        case Rate::None:
            progress = ease(type_, progress);
            break;
        case Rate::In:
            progress = easeRateIn(progress, rate_);
            break;
        case Rate::Out:
            progress = easeRateOut(progress, rate_);
            break;
    }
    inner_.action->update(progress);
}

void EaseAction::seek(double seconds) {
    if (std::isinf(length_)) {  // what has no end has no curve
        inner_.seek(seconds);
        return;
    }
    // With createIn(2), 0.5 s of 2 s is a progress of 0.25 and becomes 0.0625. An action without
    // length goes straight to its end.
    update(length_ > 0 ? static_cast<float>(seconds / length_) : 1);
}

void EaseAction::rewind() { inner_.undo(getTarget()); }

}  // namespace engine
