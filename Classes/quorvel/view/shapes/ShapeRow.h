#pragma once

#include "engine/scene/Node.h"

namespace quorvel {

class BoardGameLevelDefinition;

// What the player has to build in a level, one shape beside the other about its origin, each with a soft shadow.
class ShapeRow : public engine::Node {
public:
    struct Layout {
        float size;  // of the longer side of a shape
        float gap;
    };
    // Without a level it is empty, and without a layout many shapes are smaller than few.
    static ShapeRow* create(BoardGameLevelDefinition* level);
    static ShapeRow* create(BoardGameLevelDefinition* level, const Layout& layout);

private:
    void add(BoardGameLevelDefinition* level, const Layout& layout);
};

}  // namespace quorvel
