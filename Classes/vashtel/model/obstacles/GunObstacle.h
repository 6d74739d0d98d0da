#pragma once

#include "muvex/model/core/vars/ExpandingObjectCache.h"
#include "vashtel/model/obstacles/Obstacle.h"

namespace vashtel {

// A turret on a core. It wakes when the ship comes near, and from then on turns after it and fires.
class GunObstacle : public Obstacle {
public:
    enum class Type { Single, Fan, Double };  // any other number: a gun that has no picture and never wakes

    static GunObstacle* create(Type type = Type::Fan);

    ObstacleType getType() const override { return ObstacleType::Gun; }
    void attachToPlanet(Planet* planet) override;
    void update(float dt) override;
    void shootBullet();
    static muvex::ExpandingObjectCache<engine::Ref*>* getBulletCache();  // of all guns

private:
    void startFiring();
    void aim();

    Type type_ = Type::Fan;
    bool started_ = false;
};

}  // namespace vashtel
