/*
 * Numbers blocks, takes a block out of its set, clears search marks and looks colours up in the
 * active palette.
 */
#include "quorvel/model/board/block/Block.h"

#include "engine/base/Random.h"
#include "quorvel/model/board/block/BlockSet.h"
#include "quorvel/model/color/Palette.h"

namespace quorvel {

int Block::idGenerator = 0;

// A given id doesn't advance the generator, so a copy can carry the id of its original.
Block::Block(BlockColor color, int id) : id_(id < 0 ? idGenerator++ : id) { data_.color = color; }

Block* Block::create(BlockColor color, int id) { return engine::autoreleased(new Block(color, id)); }

void Block::deparent() {
    BlockSet* set = data_.parent;
    if (!set) return;
    // removeBlock() leaves the parent pointer as it is, so it is cleared here as well.
    set->removeBlock(this);
    setParentBlockSet(nullptr);
}

void Block::ClearFlag(const BlockList& blocks) {
    for (Block* block : blocks) block->visited_ = false;
}

void Block::ClearFlag(const engine::RefVector<Block>& blocks) {
    for (Block* block : blocks) block->visited_ = false;
}

BlockColor Block::GenerateRandomColor() {
    return static_cast<BlockColor>(
        engine::uniformInt(static_cast<int>(BlockColor::Green), static_cast<int>(BlockColor::Cyan)));
}

engine::ColorRgb Block::getColorRGB(BlockColor color) { return Palette::getActive()->getBlockColor(color); }

engine::ColorRgbaF Block::getColorRGB_4F(BlockColor color) { return engine::ColorRgbaF(getColorRGB(color)); }

}  // namespace quorvel
