#pragma once

#include "vashtel/model/powerups/ShipPowerup.h"

namespace vashtel {

// A silent nudge that gets the ship round the corner at a planet's way out.
class CornerBoostShipPowerup : public ShipPowerup {
public:
    static CornerBoostShipPowerup* create(Ship* ship) { return engine::autoreleased(new CornerBoostShipPowerup(ship)); }

    void activate() override;

private:
    using ShipPowerup::ShipPowerup;
};

}  // namespace vashtel
