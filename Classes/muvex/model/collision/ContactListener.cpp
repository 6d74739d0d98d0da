/*
 * Once Box2D has solved a contact, its normal and point are stored, and then each of the two
 * entities is told of the other's holder and body.
 */
#include "muvex/model/collision/ContactListener.h"

#include "engine/physics/Vectors.h"
#include "muvex/model/collision/CollisionEntityHolder.h"
#include "muvex/model/core/vars/AtomicRef.h"
#include "muvex/model/entities/CollisionEntity.h"

#include <box2d/b2_body.h>
#include <box2d/b2_contact.h>

namespace muvex {

void ContactListener::PostSolve(b2Contact* contact, const b2ContactImpulse*) {
    // Without points Box2D leaves the world manifold unfilled, so the values of an earlier contact
    // stay.
    if (contact->GetManifold()->pointCount > 0) {
        b2WorldManifold manifold;
        contact->GetWorldManifold(&manifold);
        normal_ = engine::physics::fromB2(manifold.normal);
        point_ = engine::physics::fromB2(manifold.points[0]);
    }

    b2Body* bodyA = contact->GetFixtureA()->GetBody();
    b2Body* bodyB = contact->GetFixtureB()->GetBody();
    // The first entity may end either of the two, or its body; the second still hears of the contact.
    const AtomicRef<CollisionEntityHolder*> a = CollisionEntityHolder::of(bodyA), b = CollisionEntityHolder::of(bodyB);
    // If either body lacks a holder, neither entity is told, though the normal and point have been
    // updated.
    if (!a || !b) return;
    const AtomicRef<CollisionEntity*> first = a->entity, second = b->entity;
    contact_ = contact;
    first->handleCollision(b, bodyB);
    second->handleCollision(a, bodyA);
    contact_ = nullptr;
}

}  // namespace muvex
