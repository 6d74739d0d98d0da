/*
 * Undoes moves through the game mode, one each time tick() passes, and hands the board back when
 * the count is used up or an undo fails.
 */
#include "quorvel/controller/steering/BoardAutopilotUndoControl.h"

#include "quorvel/controller/QRVGameplayController.h"
#include "quorvel/controller/Running.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/model/modes/GameMode.h"

namespace quorvel {

namespace {

constexpr int DELAY = 5;  // frames between two moves

}  // namespace

BoardAutopilotUndoControl* BoardAutopilotUndoControl::create(int moves) {
    return engine::autoreleased(new BoardAutopilotUndoControl(moves));
}

void BoardAutopilotUndoControl::setBoard(MainGameBoard* board) {
    BoardControl::setBoard(board);
    board->setFallCountdown(0);
}

void BoardAutopilotUndoControl::update() {
    if (!tick()) return;

    // Nothing is undone once left_ is 0 or less. If 3 are asked for and the third fails, undone_
    // is 2 and the result is still true.
    const bool undone = left_ > 0 && running::mode()->undo();
    undone_ += undone;
    --left_;
    if (undone && left_ > 0) {
        board_->setFallCountdown(DELAY);
        return;
    }
    board_->setFallCountdown(board_->getFallInterval());
    running::controller()->stopSolving();
    complete(undone_ > 0);
}

}  // namespace quorvel
