#pragma once

#include "vashtel/model/obstacles/Obstacle.h"

namespace vashtel {

// A spiked ball that rolls about loose, fenced in by the planet's rim.
class OrbitingSpikeBall : public Obstacle {
public:
    static int CollisionType;

    static OrbitingSpikeBall* create();

    ObstacleType getType() const override { return ObstacleType::OrbitingSpikeBall; }
    void attachToPlanet(Planet* planet) override;
    void detachFromPlanet() override;
    void setPlanetMovingCW(bool) override { kick(); }
    void kick();  // now, and every three seconds
    void handleCollision(muvex::CollisionEntityHolder* other, b2Body* otherBody) override;

private:
    b2Body* fence_ = nullptr;
};

}  // namespace vashtel
