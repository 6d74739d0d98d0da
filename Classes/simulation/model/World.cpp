#include "simulation/model/World.h"

#include "muvex/utils/render/nodehelper.h"

namespace simulation {

engine::Vec2 toWorld(const engine::Vec2& onScreen) { return onScreen - engine::Vec2(muvex::nodehelper::vs) / 2; }

World::World(const common::ContactFilter::Settings& contactTypes)
    : loop_(engine::autoreleased(new muvex::MainGameLoop)),
      collisionWorld_(engine::autoreleased(new muvex::CollisionWorld)),
      contactFilter_(contactTypes) {
    loop_->init();
    collisionWorld_->init(loop_);
    collisionWorld_->setGravity({0, -25});
    collisionWorld_->setRunning(true, nullptr, loop_);
    contactListener_ = common::ContactListener::create(collisionWorld_, {});
}

}  // namespace simulation
