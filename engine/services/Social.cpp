/*
 * Turns social calls into log lines, answers a log-in with a queued refusal, and passes a request
 * for a rating on to the function given to Review::init().
 */
#include "engine/services/Social.h"

#include "engine/base/Log.h"
#include "engine/frame/MainThreadQueue.h"

namespace engine {

Social& Social::get() {
    static Social social;
    return social;
}

void Social::init() { log("Social: init"); }

void Social::setAppId(const std::string& id) { log("Social: app id %s", id.c_str()); }

bool Social::login() {
    log("Social: log in, refused");
    MainThreadQueue::add([this] {
        if (listener_) listener_->onLogin(false, "not available");
    });
    return false;
}

void Social::logEvent(const std::string& name, const std::map<std::string, std::string>& parameters) {
    std::string line = "Social: event " + name;
    // The map gives its parameters in order of their keys: "win" with level 3 and coins 5 becomes
    // "Social: event win coins=5 level=3".
    for (auto& [key, value] : parameters) line += " " + key + "=" + value;
    log("%s", line.c_str());
}

Review& Review::get() {
    static Review review;
    return review;
}

void Review::init(std::function<void()> onRate) {
    log("Review: init");
    onRate_ = std::move(onRate);
}

void Review::rate() {
    log("Review: rate");
    // After an init() without a function there is only the log line.
    if (onRate_) onRate_();
}

}  // namespace engine
