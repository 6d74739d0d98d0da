#pragma once

#include "common/physics/ContactFilter.h"
#include "common/physics/ContactListener.h"
#include "common/physics/Scale.h"
#include "muvex/model/collision/CollisionWorld.h"
#include "muvex/model/core/loop/MainGameLoop.h"

namespace simulation {

inline constexpr common::Scale SCALE{32};

// From a place of a level file, which counts from the screen's corner, to the world's, which counts from its middle.
engine::Vec2 toWorld(const engine::Vec2& onScreen);

// The physics of a small scene. It runs, on a loop of its own, for as long as it lives.
class World {
public:
    explicit World(const common::ContactFilter::Settings& contactTypes);

    muvex::MainGameLoop* getLoop() const { return loop_; }
    muvex::CollisionWorld* getCollisionWorld() const { return collisionWorld_; }
    common::ContactListener* getContactListener() const { return contactListener_; }
    const common::ContactFilter* getContactFilter() const { return &contactFilter_; }

private:
    engine::RefPtr<muvex::MainGameLoop> loop_;
    engine::RefPtr<muvex::CollisionWorld> collisionWorld_;
    engine::RefPtr<common::ContactListener> contactListener_;
    common::ContactFilter contactFilter_;
};

}  // namespace simulation
