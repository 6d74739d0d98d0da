#pragma once

namespace quorvel {

// Other numbers stand for no power-up.
enum class PowerupName : int {
    RingClear = 0,
    RingClearAgain = 1,  // does the same
    SlowMo = 2,
    Spin = 3,
    Smash = 5,
    ManualDrag = 9,
    AutoComplete = 10,
};

}  // namespace quorvel
