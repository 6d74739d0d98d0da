#pragma once

#include "engine/physics/Physics.h"

namespace engine::physics {

// Discs and boxes for a body, in metres:  addShape(body, circle(0.5f), {.density = 1});

struct Material {
    float density = 0;
    float friction = 0.2f;
    float restitution = 0;
    bool solid = true;  // false: it has weight, but is of no category and meets nothing
};

b2CircleShape circle(float radius, const b2Vec2& center = {0, 0});
b2PolygonShape box(const b2Vec2& halfSize, const b2Vec2& center = {0, 0});
b2Fixture* addShape(b2Body* body, const b2Shape& shape, const Material& material);  // as createFixture

}  // namespace engine::physics
