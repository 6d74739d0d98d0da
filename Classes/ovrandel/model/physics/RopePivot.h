#pragma once

#include "engine/math/Vec2.h"

class b2Body;
class b2World;

namespace ovrandel::model::physics {

// A knob at one end of the chain. It touches nothing and has no weight.
struct RopePivot {
    void createBody(b2World* world);  // a static one

    engine::Vec2 position;  // where it is made, in the main layer
    float radius = 5;
    b2Body* body = nullptr;  // the world's
};

}  // namespace ovrandel::model::physics
