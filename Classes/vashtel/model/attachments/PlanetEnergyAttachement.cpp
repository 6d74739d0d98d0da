/*
 * Shows the remaining energy as the cover's scale.
 */
#include "vashtel/model/attachments/PlanetEnergyAttachement.h"

namespace vashtel {

void PlanetEnergyAttachement::addEnergy(float energy) {
    energy_ = energy;
    coverGravityArea({0, 0, 0, 0.25f});
    node_->setScale(energy);
}

bool PlanetEnergyAttachement::canSpinAround(float dt) {
    if (!node_) return true;
    const float least = getCoreShare();
    energy_ = std::max(least, energy_ - 0.1f * dt);
    node_->setScale(energy_);
    return energy_ > least;
}

}  // namespace vashtel
