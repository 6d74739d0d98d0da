/*
 * Gathers saved games from the cloud service and tells waiting callers about the connection. Each
 * addGameLoadListener() call gets a collector of its own; an arriving result goes to the
 * collectors on the list, and each restarts its timer. When the timer runs out, the completion
 * future takes the collector off the list and hands its results to the callback.
 */
#include "quorvel/controller/accounts/PluginPlayListener.h"

#include "engine/base/Log.h"
#include "muvex/model/events/EventScheduler.h"

namespace quorvel {

using muvex::AtomicRef;
using muvex::EventScheduler;

AtomicRef<PluginPlayListener*> PluginPlayListener::instance;

PluginPlayLoadListener::PluginPlayLoadListener(float timeout, bool doubleFirstWait)
    : timeout_(timeout), doubleFirstWait_(doubleFirstWait) {
    muvex::Assertion::make(timeout > 0);
}

void PluginPlayLoadListener::onGameData(const std::string& name, const std::string& device, const std::string& data,
                                        const std::string& error, int64_t timestamp) {
    auto* result = engine::autoreleased(new PluginPlayLoadResult);
    result->name = name;
    result->device = device;
    result->data = data;
    result->error = error;
    result->timestamp = timestamp;
    results.pushBack(result);
    // A result that comes after the timer has run out is stored but starts no new one, or the
    // collection would be completed twice.
    if (timer_ && !timer_->isDone()) scheduleTimeout();
}

void PluginPlayLoadListener::scheduleTimeout() {
    if (timer_) timer_->cancel();
    // With a timeout of 5 seconds and the double first wait, the first result has 10 seconds to
    // come and each later one 5.
    const float wait = results.empty() && doubleFirstWait_ ? 2 * timeout_ : timeout_;
    timer_ = EventScheduler::scheduleFunction([completion = completion] { completion->finish(); }, wait);
}

void PluginPlayListener::createInstance() {
    if (instance) return;
    instance = engine::autoreleased(new PluginPlayListener);
    engine::SavedGames::get().setListener(instance);
}

void PluginPlayListener::addConnectionListener(engine::Ref* owner, std::function<void(bool)> callback) {
    connectionListeners_.push_back({owner, std::move(callback)});
}

void PluginPlayListener::addGameLoadListener(LoadCallback callback, float timeout, bool doubleFirstWait) {
    auto* listener = engine::autoreleased(new PluginPlayLoadListener(timeout, doubleFirstWait));
    loadListeners_.pushBack(listener);
    listener->completion = muvex::Future::create([this, listener, callback = std::move(callback)] {
        // The list may hold the last reference, and the results are still read after the erase, so
        // the collector is kept for the frame first.
        engine::keepForFrame(listener);
        loadListeners_.eraseObject(listener);
        callback(listener->results);
    });
    listener->scheduleTimeout();
}

void PluginPlayListener::onConnectionStatusChanged(int status) {
    if (status == CONNECTED) connected_ = true;
    for (const auto& listener : std::exchange(connectionListeners_, {})) listener.callback(connected_);
}

void PluginPlayListener::onGameData(const std::string& action, const std::string& name, const std::string& data,
                                    const std::string& error) {
    engine::log("plugin#onGameData action: %s, name: %s, error: %s, data: %s", action.c_str(), name.c_str(),
                error.empty() ? "No Error!" : error.c_str(), data.c_str());
    addResult(name, "", data, error, 0);
}

void PluginPlayListener::onLoadGameData(const engine::SavedGame* game, const std::string& error) {
    // Without a game an empty one stands in, so the collectors still receive the error and count
    // it as a sign of life.
    const engine::SavedGame loaded = game ? *game : engine::SavedGame();
    const char* text = loaded.data.c_str();  // up to the zero that may end it
    addResult(loaded.name, loaded.deviceName, text, error, loaded.lastModified);
}

void PluginPlayListener::addResult(const std::string& name, const std::string& device, const std::string& data,
                                   const std::string& error, int64_t timestamp) {
    const auto listeners = loadListeners_;  // a collection that is complete leaves the list
    for (const auto& listener : listeners) listener->onGameData(name, device, data, error, timestamp);
}

}  // namespace quorvel
