#pragma once

#include "vashtel/model/obstacles/Collider.h"

namespace vashtel {

// Two bands round one planet, each at its own speed: a spiked one, and a plain one outside it.
class MultiCollider : public Obstacle {
public:
    static MultiCollider* create();

    ObstacleType getType() const override { return ObstacleType::Collider; }
    void attachToPlanet(Planet* planet) override;
    void detachFromPlanet() override;
    bool covers(const engine::Vec2& point, float margin, float seconds);  // one of the two does

private:
    engine::RefVector<Collider> colliders_;
};

}  // namespace vashtel
