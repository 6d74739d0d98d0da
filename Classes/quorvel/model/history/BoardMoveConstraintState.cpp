/*
 * Copies the board's two counts and writes them back together. Any comparison with another record
 * succeeds, so the counts alone don't make two positions differ.
 */
#include "quorvel/model/history/BoardMoveConstraintState.h"

#include "quorvel/model/Running.h"
#include "quorvel/model/board/MainGameBoard.h"

namespace quorvel {

void BoardMoveConstraintState::set() {
    moves_ = running::board()->getMoveCount();
    drops_ = running::board()->getDropCount();
}

bool BoardMoveConstraintState::isChanged() const {
    return moves_ != running::board()->getMoveCount() || drops_ != running::board()->getDropCount();
}

void BoardMoveConstraintState::restore() { running::board()->setMoveCounts(moves_, drops_); }

}  // namespace quorvel
