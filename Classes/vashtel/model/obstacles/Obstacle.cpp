/*
 * Holds the life cycle that the kinds of obstacle share. settleOn() ties the obstacle to its
 * planet and starts the watch on the ship, the helpers add a dimming or a body, and
 * detachFromPlanet() undoes it all. The watching flag makes the strike a single one.
 */
#include "vashtel/model/obstacles/Obstacle.h"

#include "engine/physics/Physics.h"
#include "muvex/model/collision/CollisionEntityHolder.h"
#include "muvex/model/collision/PhysicsUnits.h"
#include "muvex/utils/ContentLoader.h"
#include "vashtel/model/Running.h"
#include "vashtel/model/attachments/PlanetDimNodeAttachement.h"
#include "vashtel/model/obstacles/ObstacleManager.h"
#include "vashtel/model/planets/Planet.h"
#include "vashtel/model/ship/GravityShip.h"
#include "vashtel/model/walls/VSHCollisionWorld.h"

namespace vashtel {

Obstacle::Obstacle() = default;

Obstacle::~Obstacle() = default;

bool Obstacle::initTinted(const std::string& picture, int z) {
    muvex::ContentLoader::init(this, picture);
    setColor(ObstacleManager::generateObstacleColor());
    setLocalZOrder(z);
    return true;
}

void Obstacle::settleOn(Planet* planet) {
    planet->setObstacle(this);
    planet_ = planet;
    watching_ = true;
}

void Obstacle::addDimPlanetAttachement() {
    // Needs settleOn() first, which sets planet_.
    dim_ = PlanetDimNodeAttachement::create();
    dim_->attach(planet_);
    dim_->addDim({0, 0, 0, 0.025f});
}

void Obstacle::createBareBody(int collisionType) {
    b2BodyDef definition;
    definition.type = b2_dynamicBody;
    definition.position = muvex::toPhysics(getPosition());
    setBody(engine::physics::createBody(running::physics()->getWorld(), definition));
    muvex::CollisionEntityHolder::attach(getBody(), this, collisionType);
}

void Obstacle::detachFromPlanet() {
    // The dimming needs the planet to detach from, so it goes before planet_ is cleared.
    if (dim_) dim_->detach(planet_);
    planet_ = nullptr;
    watching_ = false;
    freeBody();
    // Leaving the scene may drop the last reference, while this method and its callers are still
    // at work on the object.
    engine::keepForFrame(this);
    removeFromView();
    removeFromParent();  // some kinds are children of their planet
}

void Obstacle::destroyShip() {
    // The flag is read and lowered in one step, so a second contact, or one after detaching, does
    // nothing.
    if (std::exchange(watching_, false)) running::ship()->scheduleDestroyToPieces(false, this);
}

bool Obstacle::isShip(const muvex::CollisionEntityHolder* holder) { return holder->type == Ship::CollisionType; }

}  // namespace vashtel
