#pragma once

#include "quorvel/controller/powerups/Powerup.h"

namespace quorvel {

// These are over at once.

// Fills the next ring, which clears it.
class RingClearPowerup : public Powerup {
    void begin() override;
};

// Fills all rings that are more than about three quarters full.
class AutoCompletePowerup : public Powerup {
    void begin() override;
};

// Two more blocks next to the centre.
class FillTwoRandomPowerup : public Powerup {
    void begin() override;
};

}  // namespace quorvel
