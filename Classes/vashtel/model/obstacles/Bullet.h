#pragma once

#include "vashtel/model/obstacles/GunObstacle.h"

namespace vashtel {

// What a gun fires. It bursts on whatever it meets.
class Bullet : public muvex::CollisionEntity {
public:
    static int CollisionType;

    static Bullet* create();
    static muvex::ExpandingObjectCache<engine::Ref*>* getDestroyParticleCache();  // of all bullets

    void setGunType(GunObstacle::Type type) { gunType_ = type; }
    GunObstacle::Type getGunType() const { return gunType_; }
    void initCollition();
    void handleCollision(muvex::CollisionEntityHolder* other, b2Body* otherBody) override;

private:
    void burst();

    GunObstacle::Type gunType_ = GunObstacle::Type::Single;
};

}  // namespace vashtel
