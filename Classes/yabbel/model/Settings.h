#pragma once

#include "common/model/Stored.h"

namespace yabbel {

// The player's switches.
struct Settings {
    common::Stored<bool> sound{"soundEnabled", true};
    common::Stored<bool> vibration{"vibrationEnabled", true};
    common::Stored<bool> bubbles{"bubblesEnabled", true};  // of praise, at each match
};

}  // namespace yabbel
