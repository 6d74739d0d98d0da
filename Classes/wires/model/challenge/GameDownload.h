#pragma once

#include "wires/model/Records.h"
#include "wires/model/challenge/Refresh.h"

namespace wires::challenge {

// Keeps one run of another player ready, about as good as the player's own record.
class GameDownload {
public:
    explicit GameDownload(const Records& records) : records_(records) {}

    void init(const std::string& url);  // empty: nothing is asked for
    void setAllowRemoteConnection(bool allowed) { allowed_ = allowed; }

    const std::string& getGameData() const { return data_; }  // as it came, unchecked; empty when there is none
    LevelType getGameDataType() const { return type_; }
    void setGameData(const std::string& data, LevelType type);
    void removeGameData();  // the next one is fetched in a while
    bool isBusy() const { return busy_; }

    void scheduleRefreshState(bool force, float seconds = REFRESH_SECONDS);
    void refreshState();
    void download();

private:
    const Records& records_;
    std::string url_;
    bool allowed_ = true;
    bool busy_ = false;
    std::string data_;
    LevelType type_ = LevelType::SunnySky;
    Refresh refresh_{"download", [this] { refreshState(); }};
};

}  // namespace wires::challenge
