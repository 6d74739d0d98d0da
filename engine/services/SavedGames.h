#pragma once

#include <cstddef>
#include <cstdint>
#include <string>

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
    virtual void onSaved(const std::string& name, bool ok) { (void)name, (void)ok; }
};

// Stands in for saved games in the cloud. It never connects.
class SavedGames {
public:
    static SavedGames& get();
    void init();
    void setListener(SavedGamesListener* listener) { listener_ = listener; }
    bool isConnected() const { return false; }
    bool connect();
    void load(const std::string& name);
    void save(const std::string& name, const void* data, std::size_t length);

private:
    SavedGamesListener* listener_ = nullptr;
};

}  // namespace engine
