/*
 * Carries out the clearing of groups on the board, by closing up a ring or by removing blocks one
 * by one.
 */
#include "quorvel/model/board/rings/CompleteBlockGroup.h"

#include "muvex/model/events/EventDispatcher.h"
#include "quorvel/model/QrvEvent.h"
#include "quorvel/model/board/GameBoard.h"

namespace quorvel {

void CompleteRing::execute(GameBoard* board) {
    board->shiftBlockSquare(ring_);
    // Comes after the shift, so listeners find the board already closed up.
    muvex::EventDispatcher::dispatchEvent(QrvEvent::ON_RING_COMPLETE, this);
}

void CompleteSimpleGroup::execute(GameBoard* board) {
    for (const auto& block : blocks_) board->removePossibleBlock(block);
    // Releases the blocks; executing again would remove nothing.
    blocks_.clear();
}

void CompleteSingleBlock::execute(GameBoard* board) { board->removePossibleBlock(block_); }

}  // namespace quorvel
