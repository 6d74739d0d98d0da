#pragma once

#include "vashtel/model/attachments/PlanetBorderNodeAttachement.h"
#include "vashtel/model/attachments/PlanetCountDownAttachement.h"
#include "vashtel/model/obstacles/Obstacle.h"

namespace vashtel {

// Takes the ship's power and makes the rim deadly for a moment, then gives points for how near the core it stayed.
class ShuffleSpikesObstacle : public Obstacle {
public:
    static int CollisionType;

    static ShuffleSpikesObstacle* create();

    ObstacleType getType() const override { return ObstacleType::ShuffleSpikes; }
    void attachToPlanet(Planet* planet) override;
    void detachFromPlanet() override;
    void update(float dt) override;
    void handleCollision(muvex::CollisionEntityHolder* other, b2Body* otherBody) override;
    void enableSpike();
    void disableSpike();

private:
    engine::RefPtr<PlanetCountDownAttachement> countdown_;
    engine::RefPtr<PlanetBorderNodeAttachement> border_;  // null until the ship has come
};

}  // namespace vashtel
