/*
 * Refuses every connection, load and save, with a log line at once and the bad news for the
 * listener through MainThreadQueue.
 */
#include "engine/services/SavedGames.h"

#include "engine/base/Log.h"
#include "engine/frame/MainThreadQueue.h"

namespace engine {

namespace {

constexpr int NOT_CONNECTED = 0;

}  // namespace

SavedGames& SavedGames::get() {
    static SavedGames games;
    return games;
}

void SavedGames::init() { log("Saved games: init"); }

bool SavedGames::connect() {
    log("Saved games: connect, refused");
    // The listener is read when the queue runs: one set after this call still gets the answer, and
    // one cleared by then hears nothing.
    MainThreadQueue::add([this] {
        if (listener_) listener_->onConnectionStatusChanged(NOT_CONNECTED);
    });
    return false;
}

void SavedGames::load(const std::string& name) {
    log("Saved games: load %s", name.c_str());
    MainThreadQueue::add([this] {
        if (listener_) listener_->onLoadGameData(nullptr, "unreachable");
    });
}

void SavedGames::saveGameDataBinary(const std::string& name, const void*, std::size_t length) {
    log("Saved games: save %s, %zu bytes", name.c_str(), length);
    // The name is copied, as the answer outlasts the call.
    MainThreadQueue::add([this, name] {
        if (listener_) listener_->onGameData("save", name, "", "not saved");
    });
}

}  // namespace engine
