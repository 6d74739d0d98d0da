#pragma once

#include "muvex/model/entities/CollisionEntity.h"

namespace dreskel {

class PowerupCrate;

// A balloon that drifts down with a crate on two ropes, and lets go of it when the crate touches something.
class PowerupParachute : public muvex::CollisionEntity {
public:
    static PowerupParachute* drop(const engine::Vec2& position);  // into the running race

    bool init() override;  // where it has been placed
    void update(float dt) override;
    void removeParachute();  // with the next frame, so it may be called from a contact

private:
    void hangCrate();
    void tieRope(engine::Sprite* rope, float along) const;

    PowerupCrate* crate_ = nullptr;  // holds this balloon, and never leaves the view before it
    engine::Sprite* leftRope_ = nullptr;
    engine::Sprite* rightRope_ = nullptr;
    bool attached_ = false;
};

}  // namespace dreskel
