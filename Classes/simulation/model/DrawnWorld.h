#pragma once

#include "muvex/model/collision/CollisionWorld.h"

namespace simulation {

// A physics world that offers a drawing of its bodies, for experiments that have no pictures.
class DrawnWorld : public muvex::CollisionWorld {
public:
    engine::Node* createDebugDrawNode() override;  // don't draw it once the world has gone
};

}  // namespace simulation
