#pragma once

#include "dreskel/model/powerups/PowerupParachute.h"
#include "muvex/model/core/vars/AtomicRef.h"

namespace dreskel {

// The crate under a balloon. It lies where it lands until a racer picks it up.
class PowerupCrate : public muvex::CollisionEntity {
public:
    static PowerupCrate* create(PowerupParachute* parachute, const engine::Vec2& position);  // in the running race

    void handleCollision(muvex::CollisionEntityHolder* other, b2Body* otherBody) override;

private:
    explicit PowerupCrate(PowerupParachute* parachute) : parachute_(parachute) {}

    muvex::AtomicRef<PowerupParachute*> parachute_;
    bool collected_ = false;
};

// Takes an entity out of the physics and the view once the running step is over.
void removeAfterStep(muvex::CollisionEntity* entity);

}  // namespace dreskel
