/*
 * Drives the ship while its planet can feed it; once starved it coasts, and below 4 metres a
 * second it is destroyed.
 */
#include "vashtel/model/ship/EnergyAwareShipPropeller.h"

#include "vashtel/model/ship/Ship.h"

namespace vashtel {

void EnergyAwareShipPropeller::update(float dt) {
    if (!isEnabled()) return;
    const bool starved = ship_->getAttachedPlanet() && energy_ && !energy_->canSpinAround(dt);
    if (!starved) {
        applyForce(dt);
    } else if (ship_->getVelocity().length() < 4) {
        static_cast<Ship*>(ship_)->destroyToPieces(true, nullptr);
    }
}

}  // namespace vashtel
