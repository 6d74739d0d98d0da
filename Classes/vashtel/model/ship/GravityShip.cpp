/*
 * Adds a steady push to the ordinary flight of a ship, away from the planet whose radius it is
 * within.
 */
#include "vashtel/model/ship/GravityShip.h"

#include "vashtel/model/Running.h"
#include "vashtel/model/VSHGameplayModel.h"
#include "vashtel/model/planets/Planet.h"

namespace vashtel {

GravityShip* GravityShip::create() {
    auto* ship = new GravityShip;
    return engine::created(ship, ship->init());
}

void GravityShip::update(float dt) {
    Ship::update(dt);
    const VSHGameplayModel* model = running::model();
    if (!magnetEnabled_ || !gravityArea_ || !model->isRunning() || model->getCurrentPlanetSequence() < 1) return;
    Planet* planet = model->getClosestPlanetToShipWithinRadius();
    // A unit vector, so one newton whatever the distance. Ship::update() ran first and may have
    // closed this planet's back just now.
    if (planet && planet->isBackClosed()) push((getPosition() - planet->getPosition()).normalized());
}

}  // namespace vashtel
