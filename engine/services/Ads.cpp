/*
 * Logs each request for advertisements and puts the answer on MainThreadQueue instead of calling
 * the listener directly. isAvailable() decides from the answer that was set and the name whether a
 * request goes through its steps or ends in fail().
 */
#include "engine/services/Ads.h"

#include "engine/base/Log.h"
#include "engine/frame/MainThreadQueue.h"

namespace engine {

namespace {

constexpr const char* REWARDED = "rewarded";  // the only kind of advertisement that earns something
constexpr const char* CURRENCY = "reward";

// The listener is looked up for every step: an earlier one may have ended it.
template <typename Step>
void tell(Step step) {
    // With no listener set, the step is dropped.
    if (AdsListener* listener = Ads::get().getListener()) step(*listener);
}

void fail(const std::string& name) {
    tell([&](auto& listener) { listener.onAdFailed(name, "There are no advertisements here"); });
}

}  // namespace

Ads& Ads::get() {
    static Ads ads;
    return ads;
}

bool Ads::init() {
    log("Ads: init");
    return true;
}

void Ads::cache(const std::string& name) {
    log("Ads: cache %s", name.c_str());
    // Availability is settled at the call, so a later setAnswer() doesn't change an answer that is
    // already queued. The name is copied because the caller's string may be gone by then.
    MainThreadQueue::add([name, available = isAvailable(name)] {
        if (!available) return fail(name);
        tell([&](auto& listener) { listener.onAdReceived(name); });
    });
}

bool Ads::isAvailable(const std::string& name) const {
    // Under Answer::Rewards "rewarded" is available and "banner" is not.
    return answer_ == Answer::Everything || (answer_ == Answer::Rewards && name == REWARDED);
}

void Ads::show(const std::string& name) {
    log("Ads: show %s", name.c_str());
    MainThreadQueue::add([name, available = isAvailable(name)] {
        if (!available) return fail(name);
        tell([&](auto& listener) { listener.onAdWillPresent(name); });
        if (name == REWARDED) tell([&](auto& listener) { listener.reward(name, CURRENCY, 1); });
        tell([&](auto& listener) { listener.onAdWillDismiss(name); });
        tell([&](auto& listener) { listener.onAdDismissed(name); });
    });
}

void Ads::hide(const std::string& name) { log("Ads: hide %s", name.c_str()); }

}  // namespace engine
