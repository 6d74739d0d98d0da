/*
 * Takes snapshots of a block set and puts them back: its parameters, and the cells of its blocks
 * in list order. Cells and blocks are matched by index alone, so a restore relies on the set
 * having changed its list only by growing at the end. The extended kind also keeps the blocks'
 * ids, and through them moves the blocks of the board without touching the set.
 */
#include "quorvel/model/board/block/BlockSetState.h"

#include "engine/base/Log.h"
#include "muvex/utils/Assertion.h"
#include "quorvel/model/board/GameBoard.h"

#include <algorithm>

namespace quorvel {

void BlockSetState::set(BlockSet* set) {
    set_ = set;
    parameters_ = set->getParameters();
    positions_ = cellsOf(set->getBlocks());
}

bool BlockSetState::equals(const BlockSet* set) const { return set_ == set && compareParameters(set); }

bool BlockSetState::compareParameters(const BlockSet* set) const {
    const BlockList& blocks = set->getBlocks();
    // The lengths count too: a set that has picked up a block since is no longer equal.
    return parameters_ == set->getParameters() &&
           std::equal(blocks.begin(), blocks.end(), positions_.begin(), positions_.end(),
                      [](const Block* block, const engine::Vec2& cell) { return block->getGridPosition() == cell; });
}

void BlockSetState::restore(BlockSet* set) const {
    set->setParameters(parameters_);

    BlockList& blocks = set->getBlocks();
    muvex::Assertion::make(blocks.size() >= positions_.size());
    // With 4 positions and 6 blocks, the last 2 are dropped. Each leaves the list before it is
    // told.
    while (blocks.size() > positions_.size()) {
        Block* dropped = blocks.back();
        blocks.pop_back();
        dropped->setExpanded(false);
        dropped->stop();
        dropped->setParentBlockSet(nullptr);
    }
    for (std::size_t i = 0; i < blocks.size(); ++i) {
        blocks[i]->setExpanded(true);
        blocks[i]->setState(BlockState::Moving);
        blocks[i]->setParentBlockSet(set);
        blocks[i]->setGridPosition(positions_[i]);
        blocks[i]->updatePosition();
    }
}

void ExtendedBlockSetState::set(BlockSet* set) {
    BlockSetState::set(set);
    ids_ = idsOf(set->getBlocks());
}

void ExtendedBlockSetState::set(BlockSet* set, const BlockSetParameters& parameters, Points positions,
                                std::vector<int> ids) {
    set_ = set;
    parameters_ = parameters;
    positions_ = std::move(positions);
    ids_ = std::move(ids);
}

void ExtendedBlockSetState::restoreFull() {
    for (std::size_t i = 0; i < ids_.size(); ++i) {
        Block* block = getBlockSet()->getBoard()->getBlockById(ids_[i]);
        // An unknown id is skipped, and the others still move.
        if (!block) {
            engine::log("Block not found with specified id");
            continue;
        }
        block->setGridPosition(getPositions()[i]);
        block->updatePosition();
    }
}

}  // namespace quorvel
