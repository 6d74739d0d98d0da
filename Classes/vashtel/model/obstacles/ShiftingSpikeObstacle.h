#pragma once

#include "vashtel/model/obstacles/Obstacle.h"

namespace vashtel {

// A hand that sweeps the planet, a quarter turn at a time.
class ShiftingSpikeObstacle : public Obstacle {
public:
    static ShiftingSpikeObstacle* create();
    static engine::Action* getSpikeAction(bool clockwise);

    ObstacleType getType() const override { return ObstacleType::ShiftingSpike; }
    void attachToPlanet(Planet* planet) override;
    void setPlanetMovingCW(bool) override { runRotationAction(); }
    void update(float dt) override;

private:
    void runRotationAction();
};

}  // namespace vashtel
