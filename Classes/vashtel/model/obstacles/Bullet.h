#pragma once

#include "muvex/model/entities/CollisionEntity.h"

namespace vashtel {

// What a gun fires. It bursts on whatever it meets.
class Bullet : public muvex::CollisionEntity {
public:
    static int CollisionType;

    static Bullet* create();

    void initCollition();
    void handleCollision(muvex::CollisionEntityHolder* other, b2Body* otherBody) override;

private:
    void burst();
};

}  // namespace vashtel
