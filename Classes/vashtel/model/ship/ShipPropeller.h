#pragma once

#include "vashtel/model/ship/Propeller.h"

namespace vashtel {

// The player's motor: it uses up extra speed, and turns the camera towards the next planet.
class ShipPropeller : public Propeller {
protected:
    void applyForceFromAttachedPlanet(float dt) override;
};

class DefaultShipPropeller : public ShipPropeller {
public:
    static DefaultShipPropeller* create() { return engine::autoreleased(new DefaultShipPropeller); }
};

}  // namespace vashtel
