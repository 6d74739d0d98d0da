#pragma once

#include "vashtel/model/powerups/ShipPowerup.h"

namespace vashtel {

// Fills the ship's energy at once.
class KickBoostShipPowerup : public ShipPowerup {
public:
    static KickBoostShipPowerup* create(Ship* ship) { return engine::autoreleased(new KickBoostShipPowerup(ship)); }

    void activate() override;

private:
    using ShipPowerup::ShipPowerup;
};

}  // namespace vashtel
