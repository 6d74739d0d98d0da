/*
 * Gathers the blocks of a level's stages into one list, makes a render texture as large as their
 * bounding box, and then paints one block into it for each drawNext call. initWithDef has to come
 * first, as it fills the list and the offset that drawNext reads.
 */
#include "quorvel/view/shapes/BlockShapeSprite.h"

#include "muvex/utils/render/SpriteUtils.h"
#include "quorvel/model/board/block/Block.h"
#include "quorvel/model/levels/BoardGameLevelDefinition.h"

namespace quorvel {

using namespace engine;

bool BlockShapeSprite::initWithDef(BoardGameLevelDefinition* definition) {
    for (const auto& stage : definition->getBoardStages()) {
        for (const Vec2& point : stage->points) cells_.push_back({point * Block::size, stage->color});
    }
    if (cells_.empty()) return false;

    Vec2 low = cells_.front().position;
    Vec2 high = low;
    for (const Cell& cell : cells_) {
        low = {std::min(low.x, cell.position.x), std::min(low.y, cell.position.y)};
        high = {std::max(high.x, cell.position.x), std::max(high.y, cell.position.y)};
    }
    // Positions are block centres, so the lowest one moves to half a block from the corner. If a
    // block were 64 units and the cells lay at x = -64 and 0, the offset would be 96, the blocks
    // would land at 32 and 96, and the picture would be 128 wide.
    offset_ = Vec2(Block::halfSize, Block::halfSize) - low;
    return initWithSize(Block::size + high.x - low.x, Block::size + high.y - low.y);
}

bool BlockShapeSprite::drawNext() {
    // The call that paints the last block still returns true; only the one after it returns false.
    if (next_ == cells_.size()) return false;
    const Cell& cell = cells_[next_++];
    muvex::spritehelper::newsprite("block_full_64.png")->pos(cell.position + offset_);
    Node* block = muvex::spritehelper::helper()->color(Block::getColorRGB(cell.color))->get();
    begin();
    block->visit();
    end();
    return true;
}

}  // namespace quorvel
