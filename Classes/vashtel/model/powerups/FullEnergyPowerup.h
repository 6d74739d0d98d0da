#pragma once

#include "vashtel/model/powerups/ShipPowerup.h"

namespace vashtel {

// The ship's energy doesn't fall for four seconds.
class FullEnergyPowerup : public ShipPowerup {
public:
    static FullEnergyPowerup* create(Ship* ship) { return engine::autoreleased(new FullEnergyPowerup(ship)); }

    void activate() override;

private:
    using ShipPowerup::ShipPowerup;

    float highestProgress_ = 0;
};

}  // namespace vashtel
