/*
 * Lets the base motor push first, then gives up extra speed that the ship isn't reaching and aims
 * the camera along the line to the next planet, when there is one.
 */
#include "vashtel/model/ship/ShipPropeller.h"

#include "vashtel/model/Display.h"
#include "vashtel/model/planets/Planet.h"
#include "vashtel/model/ship/Ship.h"

namespace vashtel {

void ShipPropeller::applyForceFromAttachedPlanet(float dt) {
    Propeller::applyForceFromAttachedPlanet(dt);
    auto* ship = static_cast<Ship*>(ship_);
    // With a base of 10 and 5 extra, a speed of 12 leads to a cap, while 15 doesn't.
    if (const float speed = ship->getVelocity().length(); speed < ship->getMaxSpeed()) ship->capExtraSpeed(speed);

    Planet* planet = ship->getAttachedPlanet();
    if (Planet* next = planet->getNextPlanet())
        display().setCameraTargetRotation((next->getPosition() - planet->getPosition()).angle());
}

}  // namespace vashtel
