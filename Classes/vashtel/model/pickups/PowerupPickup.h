#pragma once

#include "vashtel/model/pickups/Pickup.h"

namespace vashtel {

// A pulsing mark on a wall that gives the ship one of the four long power-ups.
class PowerupPickup : public Pickup {
public:
    static PowerupPickup* create();

private:
    PowerupPickup();
    void onTaken() override;
};

}  // namespace vashtel
