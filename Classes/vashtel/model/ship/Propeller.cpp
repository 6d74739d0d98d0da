/*
 * Turns the ship's whereabouts into force: it searches the gravity area, reports a change to both
 * areas and the ship, then pushes if enabled. The search runs also while disabled, so the ship
 * keeps learning where it is with its power off.
 */
#include "vashtel/model/ship/Propeller.h"

#include "muvex/model/collision/PhysicsUnits.h"
#include "vashtel/model/Running.h"
#include "vashtel/model/VSHGameplayModel.h"
#include "vashtel/model/planets/Planet.h"
#include "vashtel/model/ship/Orbiter.h"

namespace vashtel {

using engine::Vec2;

void Propeller::bind(Orbiter* ship) {
    ship_ = ship;
    // A fresh context, so a forceAdvance set before binding is lost.
    context_ = {.node = ship};
}

void Propeller::update(float dt) {
    updateGravityArea();
    if (enabled_) applyForce(dt);
}

void Propeller::updateGravityArea() { setGravityArea(Orbiter::searchGravityArea(area_, context_)); }

bool Propeller::setGravityArea(GravityArea* area) {
    if (area == area_) return false;
    if (area_) area_->setGravityAreaActive(false);
    area_ = area;
    if (area) area->setGravityAreaActive(true);
    ship_->setActiveGravityArea(area);
    // With no planet close by, the ship keeps its last sequence.
    if (Planet* planet = running::model()->getClosestPlanet(ship_)) ship_->setPlanetSequence(planet->getSequence());
    return true;
}

void Propeller::applyForce(float dt) {
    ship_->getAttachedPlanet() ? applyForceFromAttachedPlanet(dt) : applyForceFromPassage(dt);
}

void Propeller::applyForceFromAttachedPlanet(float dt) {
    Planet* planet = ship_->getAttachedPlanet();
    const float direction = planet->getMovingCW() ? 1 : -1;
    ship_->setTurningDirection(direction);

    // A ship that is stuck at the rim is drawn in until it gets free.
    const float speed = ship_->getVelocity().length();
    const float shorter = ship_->getTetherLength() - 0.025f * muvex::PHYSICS_TO_VIEW;
    if (speed < 4 && shorter > 2) ship_->setTetherLength(shorter);

    if (speed >= ship_->getMaxSpeed()) return;
    // The perpendicular points to the left of the outward direction, which is counter-clockwise;
    // hence the minus.
    const Vec2 clockwise = -(ship_->getPosition() - planet->getPosition()).normalized().perpendicular();
    // At 60 frames a second dt * 60 is 1 and the push equals the force factor; at 30 it is twice
    // that.
    ship_->push(clockwise * (direction * dt * 60 * forceFactor_));
}

void Propeller::applyForceFromPassage(float dt) {
    if (ship_->getVelocity().length() < ship_->getMaxSpeed()) ship_->push(ship_->getPassageDirection() * (dt * 60 * 4));
}

}  // namespace vashtel
