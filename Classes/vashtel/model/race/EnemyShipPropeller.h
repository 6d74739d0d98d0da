#pragma once

#include "vashtel/model/ship/Propeller.h"

namespace vashtel {

// A rival's motor. It leaves the camera alone.
class EnemyShipPropeller : public Propeller {
public:
    static EnemyShipPropeller* create() { return engine::autoreleased(new EnemyShipPropeller); }
};

}  // namespace vashtel
