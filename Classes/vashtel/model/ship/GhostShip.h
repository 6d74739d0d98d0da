#pragma once

#include "muvex/model/entities/CollisionEntity.h"

#include <vector>

namespace vashtel {

// Flies a recorded run again, five steps a second, and takes the coins on its way when it is given a body.
class GhostShip : public muvex::CollisionEntity {
public:
    struct Step {
        engine::Vec2 offset;
        float rotation = 0;  // degrees; always turned clockwise
    };

    static GhostShip* create(std::vector<Step> steps);

    void initAnimation();
    virtual void initCollision() {}  // it has no body of its own
    void update(float) override { syncViewWithPhysics(); }
    void handleCollision(muvex::CollisionEntityHolder* other, b2Body* otherBody) override;

private:
    void step();

    std::vector<Step> steps_;
    size_t next_ = 0;
    engine::Vec2 lastPosition_;
};

}  // namespace vashtel
