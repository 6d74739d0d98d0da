#pragma once

#include "wires/model/LevelType.h"
#include "wires/model/challenge/Refresh.h"

#include <optional>

namespace wires::challenge {

// Keeps the player's best run that the server doesn't have yet, and sends it when it can. The store holds that run
// until the server has said yes.
class GameUpload {
public:
    static constexpr std::size_t LONGEST_REPLAY = 199999;  // bytes

    struct Run {
        int score = 0;
        LevelType type = LevelType::SunnySky;
        std::string replay;
    };

    void init(const std::string& url);  // empty: nothing is sent
    void setAllowRemoteConnection(bool allowed) { allowed_ = allowed; }

    void setGameData(int score, LevelType type, const std::string& replay);  // a small or overlong run is dropped
    const std::optional<Run>& getPending() const { return pending_; }
    bool isBusy() const { return sent_.has_value(); }

    void scheduleRefreshState(bool force, float seconds = REFRESH_SECONDS);
    void refreshState() { upload(); }
    void upload();

private:
    void load();
    void storeBest() const;
    void onAnswer(bool failed);

    std::string url_;
    bool allowed_ = true;
    std::optional<Run> pending_;
    std::optional<Run> sent_;  // and not answered yet
    Refresh refresh_{"upload", [this] { refreshState(); }};
};

}  // namespace wires::challenge
