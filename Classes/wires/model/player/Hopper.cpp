/*
 * Moves a round body relative to a path direction: steer() keeps the speed along it and sets the
 * speed across it from the facing and the boost. initBody() has to come first, because the speed
 * methods use the body unchecked. A hop replaces the speed along the path and feeds the boost, and
 * update() carries the body's position over to the node.
 */
#include "wires/model/player/Hopper.h"

#include "muvex/model/collision/CollisionWorld.h"
#include "muvex/model/collision/PhysicsUnits.h"
#include "muvex/utils/MathUtils.h"
#include "muvex/utils/render/nodehelper.h"
#include "wires/model/Bodies.h"
#include "wires/model/Running.h"
#include "wires/model/Settings.h"
#include "wires/model/path/PathBlock.h"

#include <box2d/box2d.h>

namespace wires {

using engine::Vec2;

namespace {

void flipBelow(engine::Node* node, bool flipped) {
    for (const auto& child : node->getChildren()) {
        muvex::nodehelper::set(child)->typeawareflipx(flipped);
        flipBelow(child, flipped);
    }
}

}  // namespace

void Hopper::initBody(muvex::CollisionWorld& world, int collisionType, uint16_t category, uint16_t mask) {
    Sprite::init();
    setContentSize({SIZE, SIZE});
    world.createRoundBody(this, RADIUS);
    // Box2D sweeps a bullet against moving bodies too, so a fast fall does not skip through them.
    getBody()->SetBullet(true);
    getBody()->SetLinearDamping(DAMPING);
    classifyBody(getBody(), collisionType, category, mask);
}

void Hopper::wear(engine::Node* figure) {
    // Flips reach just the children present at the time, so a new figure needs the current
    // direction applied.
    muvex::nodehelper::set(figure)->add(this)->center(this)->stw(SIZE);
    updateHorizontalDirectionSprites();
}

float Hopper::getSpeedAlong(const Vec2& normal) { return muvex::toView(getBody()->GetLinearVelocity()).dot(normal); }

void Hopper::steer(const Vec2& normal) {
    setAnimating(getSpeedAlong(normal) < 0);
    // With 0.5 seconds of boost the scale is 1 + 2.5 * 0.5 = 2.25, which makes 225 units a second.
    const Vec2 crossing =
        normal.perpendicular() * (CROSSING_SPEED * getHorizontalMovementSpeedScale() * static_cast<float>(direction_));
    getBody()->SetLinearVelocity(muvex::toPhysics(normal * getSpeedAlong(normal) + crossing));
}

void Hopper::kick(const Vec2& normal) {
    boost_.hop(running::settings().player.boostPerHop);
    launch(normal, -running::settings().player.hopStrength * hopForceRatio_);
}

void Hopper::launch(const Vec2& normal, float speedAlong) {
    const Vec2 across = normal.perpendicular();
    const float crossing = getSpeedAlong(across) * muvex::VIEW_TO_PHYSICS;
    getBody()->SetLinearVelocity(muvex::toPhysics(normal * speedAlong + across * crossing));
}

void Hopper::standUpright(const Vec2& normal) {
    // For a path straight down, normal (0, -1), atan2(0, 1) is 0 and the picture is not turned.
    setRotation(-muvex::MathUtils::fromRad(std::atan2(normal.x, -normal.y)));
}

bool Hopper::hasPassed(const Vec2& point, const Vec2& normal) const { return (getPosition() - point).dot(normal) >= 0; }

bool Hopper::turnAtWall(int collisionType) {
    if (collisionType != PathBlock::LeftCollisionType && collisionType != PathBlock::RightCollisionType) return false;
    // The wall decides the direction, so touching the same wall again does not turn it back.
    setHorizontalDirection(collisionType == PathBlock::LeftCollisionType ? 1 : -1);
    return true;
}

void Hopper::setHorizontalDirection(int direction) {
    direction_ = direction;
    updateHorizontalDirectionSprites();
}

void Hopper::updateHorizontalDirectionSprites() { flipBelow(this, direction_ == -1); }

void Hopper::setSyncNodeWithPhysics(bool on) {
    syncNodeWithPhysics_ = on;
    if (getBody()) getBody()->SetEnabled(on);
}

void Hopper::update(float) {
    if (syncNodeWithPhysics_ && getBody()) setPosition(muvex::toView(getBody()->GetPosition()));
}

}  // namespace wires
