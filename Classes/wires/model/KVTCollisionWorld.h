#pragma once

#include "common/physics/EntityWorld.h"

namespace wires {

// The physics of the player, the wires and the walls. Its gravity follows the path, so the model sets that.
class KVTCollisionWorld : public common::EntityWorld {};

}  // namespace wires
