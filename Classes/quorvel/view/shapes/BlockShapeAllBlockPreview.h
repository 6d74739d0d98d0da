#pragma once

#include "engine/scene/Sprite.h"
#include "quorvel/model/board/BoardTypes.h"

namespace quorvel {

class BoardGameLevelDefinition;

// All shapes of a level together, as they lie on the board, in a box of 70 units.
class BlockShapeAllBlockPreview : public engine::Sprite {
public:
    virtual void initDef(BoardGameLevelDefinition* definition);  // fits the level into the box
    virtual void setShape(const Points& points, const Points& secondPoints, BlockColor color);
    virtual void removeAll() {}
    virtual void resetFields() { scale_ = 0; }

private:
    engine::Vec2 offset_;  // in cells
    float scale_ = 0;
};

}  // namespace quorvel
