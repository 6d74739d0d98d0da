#pragma once

#include "vashtel/model/powerups/ShipPowerup.h"

namespace vashtel {

class Planet;

// Turns the next five passages into boosts and lasts until they are flown, half a minute at most.
class AddBoostPassagesPowerup : public ShipPowerup {
public:
    static AddBoostPassagesPowerup* create(Ship* ship) {
        return engine::autoreleased(new AddBoostPassagesPowerup(ship));
    }
    static void setBoostRecursive(Planet* planet, int count);  // from that planet on

    void activate() override;

private:
    using ShipPowerup::ShipPowerup;
    void endWhenUsedUp();
};

}  // namespace vashtel
