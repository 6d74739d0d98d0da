#pragma once

#include "engine/scene/Node.h"

namespace quorvel {

class BoardGameLevelDefinition;

// What the player has to build in a level, one shape beside the other about its origin, each with a soft shadow.
class ShapeRow : public engine::Node {
public:
    static ShapeRow* create(BoardGameLevelDefinition* level);  // without a level it is empty

private:
    void add(BoardGameLevelDefinition* level);
};

}  // namespace quorvel
