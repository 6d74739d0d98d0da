#pragma once

#include "vashtel/model/powerups/ShipPowerup.h"

namespace vashtel {

// Protects a new ship, unseen, until it reaches the second planet.
class FirstPlanetInvinvibility : public ShipPowerup {
public:
    static FirstPlanetInvinvibility* create(Ship* ship) {
        return engine::autoreleased(new FirstPlanetInvinvibility(ship));
    }
    ~FirstPlanetInvinvibility() override;

    void activate() override;

private:
    using ShipPowerup::ShipPowerup;
};

}  // namespace vashtel
