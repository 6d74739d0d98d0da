#pragma once

#include "quorvel/controller/powerups/Powerup.h"

namespace quorvel {

// Whirls the board, and its outermost blocks fly off.
class SpinPowerup : public PausingPowerup {
public:
    static int getLoss(int blocks);  // how many of so many blocks go

private:
    void begin() override;
};

}  // namespace quorvel
