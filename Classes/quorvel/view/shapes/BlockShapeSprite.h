#pragma once

#include "engine/scene/RenderTexture.h"
#include "quorvel/model/board/BoardTypes.h"

namespace quorvel {

class BoardGameLevelDefinition;

// Paints all shapes of a level into one picture, a block for each call.
class BlockShapeSprite : public engine::RenderTexture {
public:
    virtual bool initWithDef(BoardGameLevelDefinition* definition);
    virtual bool drawNext();  // false when there is nothing left

private:
    struct Cell {
        engine::Vec2 position;  // in units
        BlockColor color;
    };

    std::vector<Cell> cells_;
    std::size_t next_ = 0;
    engine::Vec2 offset_;
};

}  // namespace quorvel
