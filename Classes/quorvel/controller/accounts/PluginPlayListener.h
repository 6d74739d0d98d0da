#pragma once

#include "engine/base/Containers.h"
#include "engine/services/SavedGames.h"
#include "muvex/model/core/vars/Cancellable.h"
#include "muvex/model/core/vars/Future.h"

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

namespace quorvel {

// One saved game that has come from the cloud, or word of one.
class PluginPlayLoadResult : public engine::Ref {
public:
    std::string name;
    std::string device;
    std::string data;
    std::string error;
    int64_t timestamp = 0;  // when it was changed last
};

// Collects saved games until none has come for a while.
class PluginPlayLoadListener : public engine::Ref {
public:
    PluginPlayLoadListener(float timeout, bool doubleFirstWait);

    virtual void onGameData(const std::string& name, const std::string& device, const std::string& data,
                            const std::string& error, int64_t timestamp);
    virtual void scheduleTimeout();

    engine::RefVector<PluginPlayLoadResult> results;
    muvex::AtomicRef<muvex::Future*> completion;

private:
    float timeout_;  // seconds
    bool doubleFirstWait_;
    muvex::AtomicRef<muvex::Cancellable*> timer_;
};

// Hears from the service that keeps saved games in the cloud.
class PluginPlayListener : public engine::Ref, public engine::SavedGamesListener {
public:
    using LoadCallback = std::function<void(const engine::RefVector<PluginPlayLoadResult>&)>;

    static constexpr int CONNECTED = 1000;  // the service's code

    static muvex::AtomicRef<PluginPlayListener*> instance;
    static void createInstance();  // unless there is one

    // Called with the next change of the connection.
    void addConnectionListener(engine::Ref* owner, std::function<void(bool connected)> callback);
    // Called once no saved game has come for `timeout` seconds, or twice that before the first one.
    virtual void addGameLoadListener(LoadCallback callback, float timeout, bool doubleFirstWait);

    void onConnectionStatusChanged(int status) override;
    void onLoadGameData(const engine::SavedGame* game, const std::string& error) override;
    void onGameData(const std::string& action, const std::string& name, const std::string& data,
                    const std::string& error) override;

private:
    struct PluginPlayConnectionListener {
        muvex::AtomicRef<engine::Ref*> owner;
        std::function<void(bool)> callback;
    };

    void addResult(const std::string& name, const std::string& device, const std::string& data,
                   const std::string& error, int64_t timestamp);

    engine::RefVector<PluginPlayLoadListener> loadListeners_;
    std::vector<PluginPlayConnectionListener> connectionListeners_;
    bool connected_ = false;
};

}  // namespace quorvel
