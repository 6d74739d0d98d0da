/*
 * Makes and destroys the physics bodies of the shapes. Both createBody methods fill in a
 * definition, create the body from it, and only then attach the geometry, which needs a body to
 * belong to.
 */
#include "sandbox/model/Bodies.h"

#include "engine/physics/Shapes.h"
#include "muvex/utils/Assertion.h"

namespace pelkin::model {

void Shape::destroyBody() {
    muvex::Assertion::make(body_.get() != nullptr);
    body_.destroy();
}

void Knob::createBody(muvex::CollisionWorld* world) {
    // A second call without destroyBody in between fails here.
    muvex::Assertion::make(body_.get() == nullptr);
    b2BodyDef definition;
    definition.type = b2_dynamicBody;
    definition.linearDamping = 0.05f;
    // Box2D can put a resting body to sleep; this one stays awake.
    definition.allowSleep = false;
    body_.create(world, definition, this);

    engine::physics::addShape(body_, engine::physics::box({3, 3}), {.density = 1, .friction = 1});
}

void Wall::createBody(muvex::CollisionWorld* world) {
    b2BodyDef definition;
    // The body stands at start_, so the edge is given relative to it: a wall from (32, 0) to (96,
    // 0) has an edge of (64, 0) before the conversion.
    definition.position = SCALE.toMeters(start_);
    body_.create(world, definition, this);
    engine::physics::addEdge(body_, {0, 0}, SCALE.toMeters(end_ - start_), b2FixtureDef());
    CONTACTS.setContactType(body_, CONTACT_TYPE);
}

}  // namespace pelkin::model
