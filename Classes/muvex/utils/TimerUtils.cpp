/*
 * Measures time in milliseconds by the engine's clock and keeps one shared record of how much of
 * it went by in pauses. A pause notes its start, the resume adds the span to a total, and the
 * active time subtracts that total.
 */
#include "muvex/utils/TimerUtils.h"

#include "engine/base/Clock.h"
#include "muvex/utils/Assertion.h"

#include <utility>

namespace muvex {

timehelper timehelper::instance;

void timehelper::init() {
    instance = {};
    instance.start_ = currenttimemillis();
}

int64_t timehelper::currenttimemillis() { return engine::Clock::millis(); }

int64_t timehelper::currentTimeSeconds() { return engine::Clock::date(); }

void timehelper::pause() {
    instance.paused_ = true;
    instance.pauseStart_ = currenttimemillis();
}

void timehelper::resume() {
    // Without a pause before it, a resume would add a span counted from an old start.
    if (!std::exchange(instance.paused_, false)) return;
    instance.inactive_ += currenttimemillis() - instance.pauseStart_;
}

int64_t timehelper::getInactiveMillis() { return instance.inactive_; }

int64_t timehelper::getActiveMillis() {
    Assertion::make(instance.start_ != 0);
    // Started at 1000 and paused from 3000 to 5000, at 6000 this gives 6000 - 1000 - 2000 = 3000.
    return currenttimemillis() - instance.start_ - instance.inactive_;
}

int64_t timehelper::getSinceStartMillis() { return getActiveMillis(); }

int64_t TimerUtils::getTimeTick() { return engine::Clock::millis(); }

bool TimeConstraint::canAct() const { return next_ < engine::Clock::millis(); }

void TimeConstraint::act() { next_ = engine::Clock::millis() + static_cast<int64_t>(interval_); }

}  // namespace muvex
