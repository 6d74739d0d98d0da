/*
 * Sets up a small scene's loop, physics and contact listener, in that order, since each is created
 * from the one before.
 */
#include "simulation/model/World.h"

#include "muvex/utils/render/nodehelper.h"

namespace simulation {

// With vs at 480 by 320, (0, 0) becomes (-240, -160).
engine::Vec2 toWorld(const engine::Vec2& onScreen) { return onScreen - engine::Vec2(muvex::nodehelper::vs) / 2; }

World::World(const common::ContactFilter::Settings& contactTypes)
    : loop_(muvex::MainGameLoop::createRunning()),
      collisionWorld_(muvex::CollisionWorld::create(loop_, {0, -25})),
      contactFilter_(contactTypes) {
    collisionWorld_->setRunning(true, nullptr, loop_);
    contactListener_ = common::ContactListener::create(collisionWorld_, {});
}

}  // namespace simulation
