/*
 * Keeps the mode's list of loose blocks. A change means other blocks or another order, while
 * compare looks at cells alone, so different blocks in the same places count as equal.
 */
#include "quorvel/model/history/BoardDynamicBlocksState.h"

#include "quorvel/model/Running.h"
#include "quorvel/model/modes/GameMode.h"

#include <algorithm>

namespace quorvel {

void BoardDynamicBlocksState::set(const engine::RefVector<Block>& blocks) {
    blocks_ = blocks;
    cells_ = cellsOf(blocks);
}

bool BoardDynamicBlocksState::isChanged() const {
    const auto& loose = running::mode()->getSpawnedBlocks();
    // Given both ends, std::equal also returns false when the lengths differ.
    return !std::equal(loose.begin(), loose.end(), blocks_.begin(), blocks_.end());
}

void BoardDynamicBlocksState::restore() { running::mode()->getSpawnedBlocks() = blocks_; }

bool BoardDynamicBlocksState::compare(const BoardState* other) const {
    const auto* loose = dynamic_cast<const BoardDynamicBlocksState*>(other);
    return loose && loose->cells_ == cells_;
}

}  // namespace quorvel
