/*
 * Plays a found solution on the board in place of the player. Setting the board starts the search,
 * its answer fills replay_ and places_ in onSolutions(), and update() then makes one move each
 * time tick() lets it through. Until solutionFound_ is set, update() does no more than carry on a
 * running fall. The control ends when the search finds nothing, when the moves or the allowance
 * run out, or when the level is reported complete.
 */
#include "quorvel/controller/steering/BoardAutopilotSolveControl.h"

#include "engine/frame/Current.h"
#include "engine/frame/Scheduler.h"
#include "muvex/model/events/EventDispatcher.h"
#include "quorvel/controller/QRVGameplayController.h"
#include "quorvel/controller/Running.h"
#include "quorvel/model/QrvEvent.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/model/solution/BoardSolutionSummary.h"

#include <algorithm>

namespace quorvel {

using muvex::EventDispatcher;

BoardAutopilotSolveControl* BoardAutopilotSolveControl::create(int moves) {
    return engine::autoreleased(new BoardAutopilotSolveControl(moves));
}

BoardAutopilotSolveControl::~BoardAutopilotSolveControl() { EventDispatcher::deleteListeners(this); }

void BoardAutopilotSolveControl::setCompletionCallback(std::function<void(bool)> callback) {
    CompletionAwareBoardControl::setCompletionCallback(std::move(callback));
    // The level can be completed before the replay has run out. The listener is registered here,
    // so a control that was given no callback doesn't hear of it.
    EventDispatcher::registerListener(QrvEvent::ON_LEVEL_COMPLETE, this, [this](muvex::Event*) {
        // The listener removes itself while it is running, so a local reference keeps the control
        // alive until the callback has returned.
        const engine::RefPtr<BoardAutopilotSolveControl> alive(this);
        EventDispatcher::deleteListeners(this);
        complete(true);
    });
}

void BoardAutopilotSolveControl::setBoard(MainGameBoard* board) {
    BoardControl::setBoard(board);
    askForSolutions(bestRequired_ ? Precision::Best : Precision::FirstWithinMoveLimit, Policy::Once, true, 0,
                    [this](Solutions& solutions) { onSolutions(solutions); });
}

void BoardAutopilotSolveControl::onSolutions(const Solutions& solutions) {
    const engine::RefPtr<BoardAutopilotSolveControl> alive(this);
    if (solutions.empty()) {
        complete(false);
        running::controller()->stopSolving();
        return;
    }
    const BoardSolutionSummary* chosen = solutions[0];
    if (bestRequired_) {
        // Moves and drops weigh the same: 7 moves with 3 drops (10) win over 6 moves with 5 drops
        // (11). On a tie the earlier solution stays.
        chosen = *std::min_element(solutions.begin(), solutions.end(), [](const auto* a, const auto* b) {
            return a->moves + a->drops < b->moves + b->drops;
        });
    }
    replay_ = getMoves(chosen);
    for (const auto& state : chosen->getStates()) {
        const auto* step = dynamic_cast<const ExtendedBlockSetState*>(state.get());
        // update() pops replay_ and places_ together, so a state that no action led to must not
        // add a place.
        if (step && step->action != BlockSolver::AdvancedByAction::None) places_.push_back(step->getPositions());
    }
    solutionFound_ = true;
    board_->setFallCountdown(0);
    EventDispatcher::dispatchEvent(QrvEvent::ON_HINT_AUTOCOMPLETE_SUCCESS);
}

BlockSolver::AdvancedByAction BoardAutopilotSolveControl::getNextMove() const {
    return replay_.empty() || movesLeft_ <= 0 ? BlockSolver::AdvancedByAction::None : replay_.back();
}

Points BoardAutopilotSolveControl::getNextPlace() const { return places_.empty() ? Points() : places_.back(); }

void BoardAutopilotSolveControl::onTakingLong(float) { engine::Current::scheduler()->unscheduleAll(this); }

void BoardAutopilotSolveControl::update() {
    // The search waits for a drop to end, so that must go on first.
    if (goOnFalling() || !solutionFound_) return;

    board_->setFallCountdown(std::min(board_->getFallCountdown(), moveDelay_));
    if (!tick()) return;
    // movesLeft_ counts down only while there are moves to play. With an allowance of 2 and a
    // solution of 5 moves, two passes make a move, and the third finds 0 and ends the replay,
    // which still counts as a success.
    if (!replay_.empty() && movesLeft_-- > 0) {
        const auto action = replay_.back();
        replay_.pop_back();
        places_.pop_back();
        board_->makeMove(action);
        board_->setFallCountdown(moveDelay_);
        return;
    }
    board_->setFallCountdown(board_->getFallInterval());
    running::controller()->stopSolving();
    complete(true);
}

}  // namespace quorvel
