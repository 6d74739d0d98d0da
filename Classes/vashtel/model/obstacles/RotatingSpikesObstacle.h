#pragma once

#include "vashtel/model/obstacles/Obstacle.h"

namespace vashtel {

// A row of teeth that travels round the rim: they grow in front and shrink behind.
class RotatingSpikesObstacle : public Obstacle {
public:
    static constexpr size_t MOST_TEETH = 6;

    static RotatingSpikesObstacle* create();
    // A tooth's life: it grows from nothing to that scale, stays, and shrinks.
    static void growAndShrink(Node* tooth, float scale, std::function<void()> onGrown, std::function<void()> onGone);

    ObstacleType getType() const override { return ObstacleType::RotatingSpikes; }
    void attachToPlanet(Planet* planet) override;
    void detachFromPlanet() override;
    void pause() override;
    void resume() override;
    void update(float dt) override;

private:
    void tryAddSpike();
    void retire(ScreenObject* spike);

    engine::RefVector<ScreenObject> spikes_;
    float spikeHalfWidth_ = 0;
    float nextAngle_ = 0;  // radians
};

}  // namespace vashtel
