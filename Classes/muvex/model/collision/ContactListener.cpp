#include "muvex/model/collision/ContactListener.h"

#include "muvex/model/collision/CollisionEntityHolder.h"
#include "muvex/model/entities/CollisionEntity.h"

#include <box2d/b2_body.h>
#include <box2d/b2_contact.h>

namespace muvex {

void ContactListener::PostSolve(b2Contact* contact, const b2ContactImpulse*) {
    b2Body* bodyA = contact->GetFixtureA()->GetBody();
    b2Body* bodyB = contact->GetFixtureB()->GetBody();
    auto* a = CollisionEntityHolder::of(bodyA);
    auto* b = CollisionEntityHolder::of(bodyB);
    if (!a || !b) return;
    a->entity->handleCollision(b, bodyB);
    b->entity->handleCollision(a, bodyA);
}

}  // namespace muvex
