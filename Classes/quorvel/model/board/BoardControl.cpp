/*
 * Holds what the steering classes share: the tie to one board, the fall countdown, carrying on a
 * running drop, and the subscription to the solution search. A subclass calls these from its
 * update(), and the destructor ends the subscription.
 */
#include "quorvel/model/board/BoardControl.h"

#include "muvex/utils/Assertion.h"
#include "quorvel/model/Display.h"
#include "quorvel/model/Running.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/model/solution/BoardSolutionSummary.h"

#include <utility>

namespace quorvel {

using AdvancedByAction = BlockSolver::AdvancedByAction;

BoardControl::BoardControl(bool boardInput) : boardInput_(boardInput) {}

BoardControl::~BoardControl() { stopMonitoring(); }

void BoardControl::setBoard(MainGameBoard* board) {
    // A control serves one board and cannot be handed to a second.
    muvex::Assertion::make(!board_);
    board_ = board;
    running::display().setTouchesSteer(boardInput_);
}

bool BoardControl::isCurrent() const { return board_ && board_->getControl() == this; }

bool BoardControl::tick() {
    // A countdown of 1 becomes 0 and gives true. It is not reset here, so later ticks stay true
    // until the board gets a new value.
    const int countdown = board_->getFallCountdown() - 1;
    board_->setFallCountdown(countdown);
    return countdown <= 0;
}

bool BoardControl::goOnFalling() {
    if (board_->isBoardEnabled()) return false;
    BlockSet* set = board_->getCurrentBlockSet();
    if (set && board_->isDroppingDown()) {
        set->moveDown(true);
    } else if (set && board_->isDroppingUp()) {
        set->moveUp(true);
    }
    // Also true when there is no set or no drop: the caller has to wait as long as the board is
    // not enabled.
    return true;
}

BoardControl::MoveList BoardControl::getMoves(const BoardSolutionSummary* solution) {
    MoveList moves;
    for (const auto& state : solution->getStates()) {
        auto* step = dynamic_cast<ExtendedBlockSetState*>(state.get());
        // States without an action, such as a starting position, are no moves and would cost a
        // turn.
        if (step && step->action != AdvancedByAction::None) moves.push_back(step->action);
    }
    return moves;
}

void BoardControl::askForSolutions(Precision precision, Policy policy, bool deferWhileRunning, float period,
                                   const SolutionCallback& callback) {
    calculator_ = running::solutions();
    calculator_->registerSolutionMonitor(precision, this, callback, policy, deferWhileRunning);
    calculator_->monitor(this, period);
}

void BoardControl::stopMonitoring() {
    if (calculator_) calculator_->unregisterSolutionMonitor(this);
    calculator_.reset();
}

void CompletionAwareBoardControl::setCompletionCallback(std::function<void(bool)> callback) {
    muvex::Assertion::make(!completionCallback_);
    completionCallback_ = std::move(callback);
}

void CompletionAwareBoardControl::complete(bool success) {
    // The callback is taken out before it runs, so a second call does nothing and the callback
    // itself may set a new one.
    if (auto callback = std::exchange(completionCallback_, nullptr)) callback(success);
}

}  // namespace quorvel
