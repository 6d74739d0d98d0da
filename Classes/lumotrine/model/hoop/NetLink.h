#pragma once

#include "muvex/model/entities/CollisionEntity.h"

#include <functional>

namespace lumotrine {

// One string of a net.
class NetLink : public muvex::CollisionEntity {
public:
    // Between two places of the world. Without `onTouch` the ball passes through it.
    static NetLink* create(const engine::Vec2& start, const engine::Vec2& end, std::function<void()> onTouch);

    void handleCollision(muvex::CollisionEntityHolder* other, b2Body* otherBody) override;
    void removeFromPath();

private:
    std::function<void()> onTouch_;
};

}  // namespace lumotrine
