#pragma once

#include "muvex/model/entities/CollisionEntity.h"

namespace dreskel {

// Gravity by hand, for things that are to fall some other way than the world's.
class GameLevelGravityManager : public engine::Ref {
public:
    // Against the entity's own gravity angle.
    void attractToGravity(float dt, muvex::CollisionEntity* entity, float factor) const;
    // Downwards, by the same amount at each call however long the frame was.
    void attractToIslandWithOffset(float dt, muvex::CollisionEntity* entity, float factor) const;

    float angleOffset = 0;  // radians, counter-clockwise; turns both pulls
};

}  // namespace dreskel
