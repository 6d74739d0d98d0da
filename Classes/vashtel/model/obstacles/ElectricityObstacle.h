#pragma once

#include "vashtel/model/obstacles/Obstacle.h"

class b2RevoluteJoint;

namespace vashtel {

// A beam that turns across the whole planet. Its two ends only push.
class ElectricityObstacle : public Obstacle {
public:
    static int CollisionType;

    static ElectricityObstacle* create();

    ObstacleType getType() const override { return ObstacleType::Electricity; }
    void attachToPlanet(Planet* planet) override;
    void detachFromPlanet() override;
    void setPlanetMovingCW(bool clockwise) override;
    void handleCollision(muvex::CollisionEntityHolder* other, b2Body* otherBody) override;

private:
    void createPictures(float radius, float endWidth);
    void createBody(float radius, float endWidth);

    b2Fixture* beamFixture_ = nullptr;
    b2RevoluteJoint* motor_ = nullptr;
};

}  // namespace vashtel
