#include "dreskel/model/players/Reins.h"

#include "dreskel/model/players/EntityManager.h"

#include <utility>

namespace dreskel {

namespace {

constexpr float PATIENCE = 4;   // seconds without getting any further
constexpr float WAY_OUT = 300;  // units beyond the furthest point: over the next top

}  // namespace

Player* Reins::racer() const { return field_->getPlayer(); }

void Reins::press(int finger) {
    fingers_.insert(finger);
    racer()->propel = racer()->propelRestore = true;
}

void Reins::letGo(int finger) {
    fingers_.erase(finger);
    // `propelRestore` stays set: whoever has pushed once comes out of every turn pushing.
    if (fingers_.empty() && !lost_) racer()->propel = false;
}

void Reins::update(float dt) {
    const b2Body* body = racer()->getBody();
    const float side = body ? body->GetGravityScale() : 0;  // 0 in a turn
    const float along = racer()->getPositionX() * side;
    const bool hasTurned = std::exchange(side_, side) != side || side == 0;

    if (hasTurned || along > furthest_ + (lost_ ? WAY_OUT : 0)) {
        furthest_ = along;
        sinceThen_ = 0;
        if (std::exchange(lost_, false) && !isHeld()) racer()->propel = false;
    } else {
        sinceThen_ += dt;
        lost_ |= sinceThen_ >= PATIENCE;
    }
}

}  // namespace dreskel
