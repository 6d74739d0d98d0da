#pragma once

#include <cstddef>
#include <cstdint>
#include <string>
#include <vector>

namespace engine {

struct SavedGame {
    std::string name;
    std::string data;
    std::string deviceName;  // of the one that saved it
    std::int64_t lastModified = 0;
};

class SavedGamesListener {
public:
    virtual ~SavedGamesListener() = default;
    virtual void onConnectionStatusChanged(int status) { (void)status; }
    // Null when nothing could be loaded; the error is empty when all went well.
    virtual void onLoadGameData(const SavedGame* game, const std::string& error) { (void)game, (void)error; }
    // The answer to an action such as "save".
    virtual void onGameData(const std::string& /*action*/, const std::string& /*name*/, const std::string& /*data*/,
                            const std::string& /*error*/) {}

    // The same service keeps scores and achievements.
    virtual void onScoreSubmitted(const std::string& /*leaderboard*/, std::int64_t /*score*/) {}
    virtual void onAchievementsLoaded(const std::vector<std::string>& /*names*/) {}
    virtual void onAchievementUnlocked(const std::string& /*name*/) {}
    virtual void onAchievementUnlockError(const std::string& /*name*/, const std::string& /*error*/) {}
    virtual void onIncrementalAchievementStep(const std::string& /*name*/, double /*step*/) {}
    virtual void onIncrementalAchievementUnlocked(const std::string& /*name*/) {}
};

// Stands in for saved games in the cloud. It never connects.
class SavedGames {
public:
    static SavedGames& get();
    void init();
    void setListener(SavedGamesListener* listener) { listener_ = listener; }
    SavedGamesListener* getListener() const { return listener_; }
    bool isConnected() const { return false; }
    bool connect();
    void load(const std::string& name);
    void saveGameDataBinary(const std::string& name, const void* data, std::size_t length);

private:
    SavedGamesListener* listener_ = nullptr;
};

}  // namespace engine
