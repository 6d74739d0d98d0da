#pragma once

#include "vashtel/model/obstacles/Obstacle.h"

namespace vashtel {

// A ring of spikes that pulses round the core.
class StaticSpikesObstacle : public Obstacle {
public:
    static StaticSpikesObstacle* create();
    static engine::Action* getSpikeAction(float scale);

    ObstacleType getType() const override { return ObstacleType::StaticSpikes; }
    void attachToPlanet(Planet* planet) override;
    void update(float dt) override;
};

}  // namespace vashtel
