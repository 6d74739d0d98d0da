/*
 * Plays queued sideways moves one step at a time, then restores the normal fall interval and gives
 * up control.
 */
#include "quorvel/controller/steering/BoardMoveAroundControl.h"

#include "quorvel/controller/QRVGameplayController.h"
#include "quorvel/controller/Running.h"
#include "quorvel/model/board/MainGameBoard.h"

namespace quorvel {

BoardMoveAroundControl* BoardMoveAroundControl::create() { return engine::autoreleased(new BoardMoveAroundControl); }

void BoardMoveAroundControl::update() {
    if (!tick()) return;
    if (steps_.empty()) {
        board_->setFallCountdown(board_->getFallInterval());
        running::controller()->stopSolving();
        return;
    }

    const int steps = steps_.front();
    steps_.pop_front();
    // An entry is used up step by step: 3 moves right and goes back as 2, then 1, then is gone. A
    // 0 moves nothing but costs one delay.
    if (steps > 1) steps_.push_front(steps - 1);
    if (steps < -1) steps_.push_front(steps + 1);
    if (steps > 0) board_->moveRight();
    if (steps < 0) board_->moveLeft();
    board_->setFallCountdown(moveDelay_);
}

}  // namespace quorvel
