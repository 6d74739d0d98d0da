#pragma once

#include "common/model/MuteSwitch.h"
#include "common/model/Stored.h"

namespace fennoway {

using common::Stored;

// What the game remembers of its player, beside the career.
struct Progress {
    Stored<int> bestScore{"BestScoreX", 0};
    Stored<int> bestCombo{"BestComboX", 0};
    Stored<int> gameStartCount{"GameStartCount", 0};
    Stored<bool> firstPlay{"firstPlay", true};  // until the tutorial is played to its end
    Stored<bool> chestOpened{"HasNightShiftBeenActivatedFromCompletion", false};

    common::MuteSwitch music{common::MuteSwitch::Music, "musicMuted", true};
    common::MuteSwitch sounds{common::MuteSwitch::Sounds, "soundMuted"};
    Stored<bool> nightModeEnabled{"nightModeEnabled", false};
    Stored<bool> vibrationEnabled{"vibrationEnabled", true};
};

}  // namespace fennoway
