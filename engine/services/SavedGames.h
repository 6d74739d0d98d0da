#pragma once

#include <cstddef>
#include <string>

namespace engine {

class SavedGamesListener {
public:
    virtual ~SavedGamesListener() = default;
    virtual void onConnectionStatusChanged(int status) { (void)status; }
    virtual void onLoaded(const std::string& name, const void* data, std::size_t length, int error) {
        (void)name, (void)data, (void)length, (void)error;
    }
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
