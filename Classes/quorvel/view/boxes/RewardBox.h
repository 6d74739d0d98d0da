#pragma once

#include "engine/scene/Node.h"

namespace quorvel {

// Shows what the player has got, if anything, before a turning spiral.
class RewardBox {
public:
    static void show(engine::Node* reward);
};

}  // namespace quorvel
