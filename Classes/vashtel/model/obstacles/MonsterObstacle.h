#pragma once

#include "vashtel/model/obstacles/Obstacle.h"

class b2RevoluteJoint;
namespace engine {
class MotionStreak;
}

namespace vashtel {

// Locks the ship into its planet until the ship has caught it. It does no harm.
class MonsterObstacle : public Obstacle {
public:
    static int CollisionType;

    static MonsterObstacle* create();
    ~MonsterObstacle() override;

    ObstacleType getType() const override { return ObstacleType::Monster; }
    void attachToPlanet(Planet* planet) override;
    void detachFromPlanet() override;
    void setPlanetMovingCW(bool clockwise) override;
    void update(float dt) override;
    void handleCollision(muvex::CollisionEntityHolder* other, b2Body* otherBody) override;
    bool isCageClosed() const { return cage_ != nullptr; }

private:
    MonsterObstacle();
    void closeCage();

    engine::RefPtr<engine::MotionStreak> streak_;
    b2RevoluteJoint* motor_ = nullptr;
    b2Body* cage_ = nullptr;
};

}  // namespace vashtel
