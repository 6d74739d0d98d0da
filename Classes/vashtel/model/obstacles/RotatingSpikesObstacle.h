#pragma once

#include "vashtel/model/obstacles/Obstacle.h"

namespace vashtel {

// A row of teeth that travels round the rim: they grow in front and shrink behind.
class RotatingSpikesObstacle : public Obstacle {
public:
    static RotatingSpikesObstacle* create();

    ObstacleType getType() const override { return ObstacleType::RotatingSpikes; }
    void attachToPlanet(Planet* planet) override;
    void detachFromPlanet() override;
    void update(float dt) override;
    const engine::RefVector<ScreenObject>& getSpikes() const { return spikes_; }

private:
    void tryAddSpike();
    void retire(ScreenObject* spike);

    engine::RefVector<ScreenObject> spikes_;
    float spikeHalfWidth_ = 0;
    float nextAngle_ = 0;  // radians
};

}  // namespace vashtel
