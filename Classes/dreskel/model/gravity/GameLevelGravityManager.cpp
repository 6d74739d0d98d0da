/*
 * Pulls an entity by adding to its velocity directly, so its mass makes no difference. An entity
 * without a body is left alone.
 */
#include "dreskel/model/gravity/GameLevelGravityManager.h"

#include "muvex/model/collision/PhysicsUnits.h"

#include <numbers>

namespace dreskel {

namespace {

void addSpeed(muvex::CollisionEntity* entity, float angle, float metresPerSecond) {
    b2Body* body = entity->getBody();
    if (!body) return;
    body->SetLinearVelocity(body->GetLinearVelocity() + metresPerSecond * b2Vec2(std::cos(angle), std::sin(angle)));
}

}  // namespace

void GameLevelGravityManager::attractToGravity(float dt, muvex::CollisionEntity* entity, float factor) const {
    // The minus sign turns the pull against the angle. At 60 frames a second dt * 60 is 1, so a
    // factor of 1 adds 3 view units per second each frame.
    addSpeed(entity, angleOffset + entity->getAngle(), -3 * dt * factor * 60 * muvex::VIEW_TO_PHYSICS);
}

void GameLevelGravityManager::attractToIslandWithOffset(float, muvex::CollisionEntity* entity, float factor) const {
    addSpeed(entity, angleOffset - std::numbers::pi_v<float> / 2, factor * 13 * muvex::VIEW_TO_PHYSICS);
}

}  // namespace dreskel
