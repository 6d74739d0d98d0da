#include "quorvel/model/history/BoardMoveConstraintState.h"

#include "quorvel/Play.h"
#include "quorvel/model/board/MainGameBoard.h"

namespace quorvel {

void BoardMoveConstraintState::set() {
    moves_ = play::board()->getMoveCount();
    drops_ = play::board()->getDropCount();
}

bool BoardMoveConstraintState::isChanged() const {
    return moves_ != play::board()->getMoveCount() || drops_ != play::board()->getDropCount();
}

void BoardMoveConstraintState::restore() { play::board()->setMoveCounts(moves_, drops_); }

}  // namespace quorvel
