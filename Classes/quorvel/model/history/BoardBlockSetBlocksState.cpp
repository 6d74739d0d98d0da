/*
 * Remembers the set's members by id and looks them up on the board again to restore them.
 */
#include "quorvel/model/history/BoardBlockSetBlocksState.h"

#include "muvex/utils/Assertion.h"
#include "quorvel/model/Running.h"
#include "quorvel/model/board/MainGameBoard.h"

namespace quorvel {

// Order counts too: 1, 2 differs from 2, 1.
bool BoardBlockSetBlocksState::isChanged() const { return idsOf(running::blockSet()->getBlocks()) != ids_; }

void BoardBlockSetBlocksState::restore() {
    BlockList& blocks = running::blockSet()->getBlocks();
    blocks.clear();
    for (const int id : ids_) {
        Block* block = running::board()->getBlockById(id);
        // An id that the board no longer finds is left out, so the list can come back shorter.
        if (muvex::Assertion::make(block != nullptr)) blocks.push_back(block);
    }
}

bool BoardBlockSetBlocksState::compare(const BoardState* other) const {
    const auto* blocks = dynamic_cast<const BoardBlockSetBlocksState*>(other);
    return blocks && blocks->ids_ == ids_;
}

}  // namespace quorvel
