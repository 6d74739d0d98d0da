/*
 * Puts the knob into the physics world at the position its owner has set beforehand, as a body
 * with one round shape.
 */
#include "ovrandel/model/physics/RopePivot.h"

#include "engine/physics/Shapes.h"
#include "muvex/utils/Assertion.h"
#include "simulation/model/World.h"

namespace ovrandel::model::physics {

void RopePivot::createBody(b2World* world) {
    muvex::Assertion::make(!body, "the old body stays in the world");
    // The type stays at Box2D's default, static, so no pull of the chain moves the knob.
    b2BodyDef definition;
    definition.position = simulation::SCALE.toMeters(position);
    definition.allowSleep = false;
    definition.gravityScale = 0;
    body = engine::physics::createBody(world, definition);

    engine::physics::addShape(body, engine::physics::circle(simulation::SCALE.toMeters(radius)),
                              {.density = 100, .friction = 1, .solid = false});
}

}  // namespace ovrandel::model::physics
