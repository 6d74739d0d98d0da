#pragma once

#include <functional>

namespace common {

// The advertisement that a player watches for a reward. The screen is covered and the music is silent meanwhile. The
// game needs an ADListener for it.
struct RewardedVideo {
    static constexpr const char* PLACEMENT = "rewarded";

    std::function<void()> restoreMusic;         // as the player has chosen
    std::function<void()> saySorry;             // when there is no video
    std::function<void(bool rewarded)> onDone;  // called once in any case

    bool show() const;  // false when none is ready; one is then fetched for the next time
};

}  // namespace common
