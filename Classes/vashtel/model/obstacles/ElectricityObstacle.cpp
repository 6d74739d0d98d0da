/*
 * Lays a beam across the planet, in pictures and as a body, and turns it with a motor.
 * attachToPlanet settles the node first, then builds both and last sets the direction of turning.
 * When the ship touches it, a separate fixture tells the deadly beam from its ends.
 */
#include "vashtel/model/obstacles/ElectricityObstacle.h"

#include "engine/physics/Shapes.h"
#include "muvex/model/collision/CollisionEntityHolder.h"
#include "muvex/utils/render/spritehelper.h"
#include "vashtel/model/Running.h"
#include "vashtel/model/obstacles/ObstacleManager.h"
#include "vashtel/model/planets/Planet.h"
#include "vashtel/model/walls/VSHCollisionWorld.h"

namespace vashtel {

int ElectricityObstacle::CollisionType = -1;

ElectricityObstacle* ElectricityObstacle::create() {
    auto* beam = new ElectricityObstacle;
    return engine::created(beam, beam->init());
}

void ElectricityObstacle::attachToPlanet(Planet* planet) {
    settleOn(planet);
    addDimPlanetAttachement();
    // The motor is anchored at this position, so it has to be set before the body is made.
    hook().pos(planet->getPosition()).zOrder(10).view();
    createPictures(planet->getRadius(), planet->getRadius() / 4);
    createBody(planet->getRadius(), planet->getRadius() / 4);
    // Only works after createBody: the motor starts with speed 0, and without a motor the call
    // does nothing.
    setPlanetMovingCW(planet->getMovingCW());
    scheduleUpdate();
}

// The beam lies along the node's y axis, as it does in the body.
void ElectricityObstacle::createPictures(float radius, float endWidth) {
    const engine::ColorRgb color = ObstacleManager::generateObstacleColor();
    muvex::spritehelper::newsprite("obstacles/chocolate_line.png")
        ->stw(2 * (radius - endWidth))
        ->rot(90)
        ->color(color)
        ->add(this);
    for (const float side : {-1.f, 1.f}) {
        muvex::spritehelper::newsprite("square64x64.png")
            ->stw(endWidth)
            ->y(side * (radius - endWidth / 2))
            ->color(color)
            ->add(this);
    }
}

void ElectricityObstacle::createBody(float radius, float endWidth) {
    createBareBody(CollisionType);

    constexpr engine::physics::Material LIGHT{.density = 0.0005f};
    const float endRadius = endWidth / 2 * muvex::VIEW_TO_PHYSICS;
    // In view units, radius 100 gives end circles of 12.5 centred at 82.5, so the body reaches 95
    // and stays just inside the rim.
    const float halfLength = 0.95f * radius * muvex::VIEW_TO_PHYSICS - endRadius;
    for (const float side : {1.f, -1.f})
        engine::physics::addShape(getBody(), engine::physics::circle(endRadius, {0, side * halfLength}), LIGHT);
    // Narrower than the end circles, and kept for handleCollision to ask about.
    beamFixture_ = engine::physics::addShape(getBody(), engine::physics::box({endRadius / 2, halfLength}), LIGHT);

    motor_ = running::physics()->createMotor(getBody(), getPosition(), 0, 10);
    running::physics()->collideOnlyWithShip(getBody());
}

void ElectricityObstacle::detachFromPlanet() {
    beamFixture_ = nullptr;  // both go with the body
    motor_ = nullptr;
    Obstacle::detachFromPlanet();
}

void ElectricityObstacle::setPlanetMovingCW(bool clockwise) {
    // Box2D counts anticlockwise as positive, in radians a second.
    if (motor_) motor_->SetMotorSpeed(clockwise ? -2 : 2);
}

void ElectricityObstacle::handleCollision(muvex::CollisionEntityHolder* other, b2Body*) {
    if (isShip(other) && running::physics()->isInContact(beamFixture_)) destroyShip();
}

}  // namespace vashtel
