/*
 * Turns the time of interval actions into progress for update(), and gives instant ones their
 * progress of 1 in the first step.
 */
#include "engine/frame/Action.h"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {

constexpr double CLOSE = 1e-5;  // seconds: sums of short times may miss the end by a hair

}  // namespace

bool IntervalAction::initWithDuration(float seconds) {
    if (!std::isfinite(seconds)) return false;
    duration_ = std::max(seconds, 0.0f);
    elapsed_ = 0;
    firstTick_ = true;
    done_ = false;
    return true;
}

void IntervalAction::startWithTarget(Node* target) {
    FiniteAction::startWithTarget(target);
    elapsed_ = 0;
    firstTick_ = true;
    done_ = false;
}

void IntervalAction::step(float dt) {
    elapsed_ = firstTick_ ? 0 : elapsed_ + dt;
    firstTick_ = false;
    done_ = elapsed_ >= duration_ - CLOSE;
    // With a duration of 1 and steps of 0.5 this passes 0, 0.5 and 1. A duration of 0 is done at
    // the first step, before anything is divided by it.
    update(done_ ? 1.0f : static_cast<float>(std::max(0.0, elapsed_ / duration_)));
}

void InstantAction::startWithTarget(Node* target) {
    FiniteAction::startWithTarget(target);
    done_ = false;
}

void InstantAction::step(float) {
    done_ = true;
    update(1);
}

}  // namespace engine
