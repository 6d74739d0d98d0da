/*
 * Lets a spiked ball loose inside a fence and pushes it about at random. Attaching builds the
 * fence and the body, kick() starts the pushes as soon as the planet's direction is set, and a
 * touch destroys the ship.
 */
#include "vashtel/model/obstacles/OrbitingSpikeBall.h"

#include "engine/physics/Vectors.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/ResolutionUtil.h"
#include "vashtel/model/Basics.h"
#include "vashtel/model/Running.h"
#include "vashtel/model/planets/Planet.h"
#include "vashtel/model/walls/VSHCollisionWorld.h"

namespace vashtel {

int OrbitingSpikeBall::CollisionType = -1;

OrbitingSpikeBall* OrbitingSpikeBall::create() {
    auto* ball = new OrbitingSpikeBall;
    return engine::created(ball, ball->initTinted("candy/spike.png", 10));
}

void OrbitingSpikeBall::attachToPlanet(Planet* planet) {
    settleOn(planet);
    VSHCollisionWorld* physics = running::physics();
    fence_ = planet->createFence();

    // The ball shrinks with its planet: a full scale of 0.5 makes it 40 wide. The offset of 100
    // below stays the same.
    muvex::ResolutionUtil::scaleNodeToWidth(this, 80 * planet->getFullScale());
    hook().pos(planet->getPosition() + engine::Vec2(100, 0)).view();
    physics->createRoundBody().density(0.5f).setHolder(CollisionType).build(this);
    physics->collideOnlyWithShipPlanetWallAndObstacleInvisibleWall(getBody());
    addDimPlanetAttachement();
    scheduleUpdate();
}

void OrbitingSpikeBall::detachFromPlanet() {
    // The fence is a body of its own that the base knows nothing about.
    VSHCollisionWorld::destroyWall(fence_);
    Obstacle::detachFromPlanet();
}

void OrbitingSpikeBall::kick() {
    const auto push = [this] {
        // The action may fire after the body has been given up.
        if (!getBody()) return;
        // If chance() gives 0.5 both times, the push is 1500 strong and points straight left.
        const float strength = 1000 + 1000 * chance();
        const engine::Vec2 force = engine::Vec2::forAngle(2 * PI * chance()) * strength;
        getBody()->ApplyForceToCenter(engine::physics::toB2(force), true);
    };
    // Without this, each change of direction would add another endless loop of pushes to the old
    // ones.
    stopAllActions();
    muvex::actionhelper::newaction()->forever()->sequence()->func(push)->delay(3)->end()->end()->run(this);
}

void OrbitingSpikeBall::handleCollision(muvex::CollisionEntityHolder* other, b2Body*) {
    if (isShip(other)) destroyShip();
}

}  // namespace vashtel
