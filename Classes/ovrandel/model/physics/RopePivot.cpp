#include "ovrandel/model/physics/RopePivot.h"

#include "engine/physics/Physics.h"
#include "muvex/utils/Assertion.h"
#include "simulation/model/World.h"

namespace ovrandel::model::physics {

void RopePivot::createBody(b2World* world) {
    muvex::Assertion::make(!body, "the old body stays in the world");
    b2BodyDef definition;
    definition.position = simulation::SCALE.toMeters(position);
    definition.allowSleep = false;
    definition.gravityScale = 0;
    body = engine::physics::createBody(world, definition);

    b2CircleShape circle;
    circle.m_radius = simulation::SCALE.toMeters(radius);
    b2FixtureDef fixture;
    fixture.shape = &circle;
    fixture.density = 100;
    fixture.friction = 1;
    fixture.filter.maskBits = 0;
    engine::physics::createFixture(body, fixture);
}

}  // namespace ovrandel::model::physics
