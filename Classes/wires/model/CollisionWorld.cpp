/*
 * Hangs one contact listener on the physics world at bootstrap and takes it off again in the
 * destructor, because Box2D keeps only a raw pointer to it.
 */
#include "wires/model/CollisionWorld.h"

#include "muvex/utils/Assertion.h"

#include <box2d/box2d.h>

namespace wires {

CollisionWorld::~CollisionWorld() {
    if (getWorld()) getWorld()->SetContactListener(nullptr);
}

void CollisionWorld::bootstrap() {
    muvex::CollisionWorld::bootstrap();
    muvex::Assertion::make(!contactListener_);
    contactListener_ = engine::autoreleased(new muvex::ContactListener);
    getWorld()->SetContactListener(contactListener_);
}

}  // namespace wires
