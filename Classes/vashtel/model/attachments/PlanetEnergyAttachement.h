#pragma once

#include "vashtel/model/attachments/PlanetAttachement.h"

namespace vashtel {

// A shade that a circling ship uses up, down to the core.
class PlanetEnergyAttachement : public PlanetAttachement {
public:
    static PlanetEnergyAttachement* create() { return engine::autoreleased(new PlanetEnergyAttachement); }
    void addEnergy(float energy);  // 1 fills the gravity area
    bool canSpinAround(float dt);  // uses some; false when none is left

private:
    float energy_ = 0;
};

}  // namespace vashtel
