#pragma once

#include "vashtel/model/powerups/ShipPowerup.h"

namespace vashtel {

// Flies the ship for four seconds, whatever the player does.
class AutoAdvanceShipPowerup : public ShipPowerup {
public:
    static AutoAdvanceShipPowerup* create(Ship* ship) { return engine::autoreleased(new AutoAdvanceShipPowerup(ship)); }

    void activate() override;

private:
    using ShipPowerup::ShipPowerup;
};

}  // namespace vashtel
