#include "common/physics/EntityWorld.h"

#include "muvex/utils/Assertion.h"

#include <box2d/b2_world.h>

namespace common {

// The listener goes first, and bodies that end after it would still report to it.
EntityWorld::~EntityWorld() {
    if (getWorld()) getWorld()->SetContactListener(nullptr);
}

void EntityWorld::bootstrap() {
    CollisionWorld::bootstrap();
    muvex::Assertion::make(!contactListener_);
    contactListener_ = engine::autoreleased(new muvex::ContactListener);
    getWorld()->SetContactListener(contactListener_);
}

}  // namespace common
