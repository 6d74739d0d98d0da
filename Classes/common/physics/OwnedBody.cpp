/*
 * Ties a body to its owner, and cuts that tie again before the body is destroyed.
 */
#include "common/physics/OwnedBody.h"

namespace common {

b2Body* OwnedBody::create(muvex::CollisionWorld* world, const b2BodyDef& definition, engine::Ref* owner) {
    destroy();
    world_ = world;
    body_ = engine::physics::createBody(world->getWorld(), definition);
    if (body_) engine::physics::setOwner(body_, owner);
    return body_;
}

void OwnedBody::destroy() {
    if (!body_) return;
    engine::physics::setOwner(body_, nullptr);
    engine::physics::destroyBody(std::exchange(body_, nullptr));
    // The world goes last: this may be the final reference to it, and the body lives inside it.
    world_.reset();
}

}  // namespace common
