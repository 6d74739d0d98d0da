/*
 * Keeps a block's data and whether its cell held it. Restoring writes the data back, but attaches
 * only a block that was placed.
 */
#include "quorvel/model/history/BoardBlockState.h"

#include "quorvel/model/Running.h"
#include "quorvel/model/board/MainGameBoard.h"

namespace quorvel {

void BoardBlockState::set(Block* block) {
    block_ = block;
    data_ = block->getData();
    placed_ = running::board()->getBlockInRange(block->getGridPosition()) == block;
}

void BoardBlockState::restore() {
    block_->setData(data_);
    block_->setColor(data_.color, false);
    block_->updatePosition();
    if (placed_) running::board()->attachBlock(block_);
}

}  // namespace quorvel
