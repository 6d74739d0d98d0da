#include "sandbox/model/Bodies.h"

#include "muvex/utils/Assertion.h"

namespace pelkin::model {

void Shape::destroyBody() {
    muvex::Assertion::make(body_.get() != nullptr);
    body_.destroy();
}

void Knob::createBody(muvex::CollisionWorld* world) {
    muvex::Assertion::make(body_.get() == nullptr);
    b2BodyDef definition;
    definition.type = b2_dynamicBody;
    definition.linearDamping = 0.05f;
    definition.allowSleep = false;
    body_.create(world, definition, this);

    b2PolygonShape box;
    box.SetAsBox(3, 3);
    b2FixtureDef fixture;
    fixture.shape = &box;
    fixture.density = fixture.friction = 1;
    engine::physics::createFixture(body_, fixture);
}

void Wall::createBody(muvex::CollisionWorld* world) {
    b2BodyDef definition;
    definition.position = SCALE.toMeters(start_);
    body_.create(world, definition, this);
    engine::physics::addEdge(body_, {0, 0}, SCALE.toMeters(end_ - start_), b2FixtureDef());
    CONTACTS.setContactType(body_, CONTACT_TYPE);
}

}  // namespace pelkin::model
