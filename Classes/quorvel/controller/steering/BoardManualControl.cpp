/*
 * Runs the board while the player steers. update() brings new sets in and carries out drops, and
 * sets the fall countdown to choose when the next step is due. Beside it a repeating search,
 * started when the board is set, tells onSolutions() whether the level can still be finished; the
 * first empty answer ends the monitoring.
 */
#include "quorvel/controller/steering/BoardManualControl.h"

#include "muvex/model/events/EventDispatcher.h"
#include "quorvel/controller/QRVGameplayController.h"
#include "quorvel/controller/Running.h"
#include "quorvel/model/QrvEvent.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/view/character/BlockSetCharacter.h"

namespace quorvel {

BoardManualControl* BoardManualControl::create() { return engine::autoreleased(new BoardManualControl); }

// The setting is read once, so a later change doesn't reach this control. It governs the start in
// setBoard(); a direct call of monitorGameOver() searches regardless.
BoardManualControl::BoardManualControl()
    : BoardControl(true), detectsGameOver_(running::controller()->isGameOverDetectionEnabled()) {}

void BoardManualControl::setBoard(MainGameBoard* board) {
    BoardControl::setBoard(board);
    if (detectsGameOver_) monitorGameOver();
}

void BoardManualControl::setGameOverMonitorCallback(std::function<void(bool)> callback) {
    gameOverMonitorCallback_ = std::move(callback);
}

void BoardManualControl::monitorGameOver() {
    if (board_->getBlockSetDirection() == BlockDirection::NONE) return;
    askForSolutions(Precision::FirstWithinMoveLimit, Policy::Repeating, false, 1,
                    [this](Solutions& solutions) { onSolutions(solutions); });
}

void BoardManualControl::onSolutions(const Solutions& solutions) {
    const engine::RefPtr<BoardManualControl> alive(this);
    // The callback hears good news as well as bad, and before the game over is shown. While there
    // is a solution the search goes on repeating.
    if (gameOverMonitorCallback_) gameOverMonitorCallback_(!solutions.empty());
    if (!solutions.empty()) return;

    if (board_->getCurrentBlockSet()) {
        if (auto* character = board_->getCharacter()) character->noSolutionFound();
        muvex::EventDispatcher::dispatchEvent(QrvEvent::ON_NOSOLUTION_DETECTED);
        running::controller()->showGameOverLayer(QRVGameplayController::GameOverReason::NoSolution);
    }
    stopMonitoring();
}

void BoardManualControl::update() {
    BlockSet* set = board_->getCurrentBlockSet();
    if (!tick() || !set) return;

    // A step that fails is tried again in the next frame.
    const bool comesIn = set->getFallSteps() == 0;
    if (comesIn && !set->isFalling()) set->beginFall();
    // A set that has made no fall step yet goes down even if an upward drop is on. Later, without
    // a drop, no step is made here and just the countdown is renewed.
    if (board_->isDroppingDown() || comesIn) {
        if (!set->moveDown(true)) return;
    } else if (board_->isDroppingUp()) {
        if (!set->moveUp(true)) return;
    }

    // The step may have ended a stage and brought the next set.
    set = board_->getCurrentBlockSet();
    const bool dropping = board_->isDroppingDown() || board_->isDroppingUp();
    const bool entering = set && set->getFallSteps() == 0;
    // While a drop lasts or a set is still to enter, the next step is due after 1; otherwise a
    // speed move waits 6 and normal play the board's own interval.
    board_->setFallCountdown(dropping || entering ? 1 : board_->isSpeedMove() ? 6 : board_->getFallInterval());
}

}  // namespace quorvel
