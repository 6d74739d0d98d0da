#include "quorvel/model/history/BoardBlockSetBlocksState.h"

#include "muvex/utils/Assertion.h"
#include "quorvel/Play.h"
#include "quorvel/model/board/MainGameBoard.h"

namespace quorvel {

bool BoardBlockSetBlocksState::isChanged() const { return idsOf(play::blockSet()->getBlocks()) != ids_; }

void BoardBlockSetBlocksState::restore() {
    BlockList& blocks = play::blockSet()->getBlocks();
    blocks.clear();
    for (const int id : ids_) {
        Block* block = play::board()->getBlockById(id);
        if (muvex::Assertion::make(block != nullptr)) blocks.push_back(block);
    }
}

bool BoardBlockSetBlocksState::compare(const BoardState* other) const {
    const auto* blocks = dynamic_cast<const BoardBlockSetBlocksState*>(other);
    return blocks && blocks->ids_ == ids_;
}

}  // namespace quorvel
