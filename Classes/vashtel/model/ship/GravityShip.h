#pragma once

#include "vashtel/model/ship/Ship.h"

namespace vashtel {

// The ship with the magnet of the gravity mode, which pushes it away from the planet that it has arrived at.
class GravityShip : public Ship {
public:
    static GravityShip* create();

    void setMagnetEnabled(bool enabled) { magnetEnabled_ = enabled; }
    void update(float dt) override;

private:
    bool magnetEnabled_ = false;
};

}  // namespace vashtel
