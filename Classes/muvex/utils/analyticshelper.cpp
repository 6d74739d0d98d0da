/*
 * Stores the parts of a report in the one shared instance and returns it from each call, so that
 * calls can be chained. Scheduling a dispatch only sets a flag and has the scheduler clear it
 * after the delay.
 */
#include "muvex/utils/analyticshelper.h"

#include "muvex/model/events/EventScheduler.h"

namespace muvex {

analyticshelper analyticshelper::instance;

analyticshelper* analyticshelper::category(const std::string& text) {
    instance.category_ = text;
    return &instance;
}

analyticshelper* analyticshelper::name(const std::string& text) {
    instance.name_ = text;
    return &instance;
}

analyticshelper* analyticshelper::label(const std::string& text) {
    instance.label_ = text;
    return &instance;
}

analyticshelper* analyticshelper::interval(int interval) {
    instance.interval_ = interval;
    return &instance;
}

analyticshelper* analyticshelper::value(int value) {
    instance.value_ = value;
    return &instance;
}

analyticshelper* analyticshelper::scheduleDispatchHits(float seconds) {
    // While one delay is running, further requests are dropped, and its end does not move.
    if (seconds <= 0 || instance.dispatchPending_) return &instance;
    instance.dispatchPending_ = true;
    EventScheduler::scheduleFunction([] { instance.dispatchPending_ = false; }, seconds);
    return &instance;
}

}  // namespace muvex
