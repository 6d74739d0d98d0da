/*
 * Lets a developer solve a level from the keyboard. The key handlers set flags and start the
 * search, while the moves themselves are made in update(), one per call as long as stepRequested_
 * is set and nothing is falling. The listener's callbacks hold a bare pointer to this control, so
 * it has to be unregistered before the control goes.
 */
#include "quorvel/controller/steering/BoardTestLevelAutopilotControl.h"

#include "quorvel/QRVGameplaySession.h"
#include "quorvel/controller/QRVGameplayController.h"
#include "quorvel/controller/Running.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/view/QRVGameplayScene.h"

namespace quorvel {

namespace {

// The letters are counted from A, M being 12 and S 18 further on, which needs key codes that run
// in alphabetical order.
constexpr int KEY_M = static_cast<int>(engine::KeyCode::A) + 'M' - 'A';
constexpr int KEY_S = static_cast<int>(engine::KeyCode::A) + 'S' - 'A';

using running::scene;

}  // namespace

BoardTestLevelAutopilotControl* BoardTestLevelAutopilotControl::create() {
    return engine::autoreleased(new BoardTestLevelAutopilotControl);
}

BoardTestLevelAutopilotControl::~BoardTestLevelAutopilotControl() { stopListening(); }

void BoardTestLevelAutopilotControl::setBoard(MainGameBoard* board) {
    BoardControl::setBoard(board);
    keys_ = engine::KeyListener::create();
    keys_->onKeyPressed = [this](int key, engine::Event*) { onKeyPressed(key); };
    keys_->onKeyReleased = [this](int key, engine::Event*) {
        if (key == KEY_S) stepRequested_ = false;
    };
    scene()->registerListener(keys_, board);
}

void BoardTestLevelAutopilotControl::onKeyPressed(int key) {
    if (key == KEY_M) running::controller()->stopSolving();
    if (key != KEY_S) return;
    // During a search or a replay the key starts no second search. A press made while searching is
    // remembered until the key is released.
    if (running_ || searching_) {
        stepRequested_ = true;
        return;
    }
    searching_ = true;
    askForSolutions(Precision::FirstWithinMoveLimit, Policy::Once, false, 0,
                    [this](Solutions& solutions) { onSolutions(solutions); });
}

void BoardTestLevelAutopilotControl::onSolutions(const Solutions& solutions) {
    searching_ = false;
    if (solutions.empty()) return exit();
    replay_ = getMoves(solutions[0]);
    running_ = true;
}

void BoardTestLevelAutopilotControl::update() {
    if (!running_ || goOnFalling()) return;
    if (replay_.empty()) {
        // With running_ cleared, the next press of S searches again from the board as it then
        // stands.
        running_ = false;
    } else if (stepRequested_) {
        const auto action = replay_.back();
        replay_.pop_back();
        board_->makeMove(action);
    }
}

void BoardTestLevelAutopilotControl::exit() {
    // Unloading the level may drop the last other reference to this control, so it holds itself
    // until the end.
    const engine::RefPtr<BoardTestLevelAutopilotControl> alive(this);
    stopListening();
    running::controller()->unloadGameLevel(GameLevelUnloadSource::Other);
    scene()->setVisible(false);
    scene()->setLocalZOrder(-200);
}

void BoardTestLevelAutopilotControl::stopListening() {
    // This runs from exit() and again from the destructor, when the session may be gone already.
    // The scene is therefore reached only while there is a session, and the emptied keys_ makes a
    // second call do nothing.
    if (keys_ && QRVGameplaySession::getInstance()) scene()->unregisterListener(keys_);
    keys_.reset();
}

}  // namespace quorvel
