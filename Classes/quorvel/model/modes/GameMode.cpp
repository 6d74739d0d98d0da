/*
 * Holds what modes share: an init and cleanup pair guarded by a flag, and the frame update handed
 * on to the board.
 */
#include "quorvel/model/modes/GameMode.h"

#include "muvex/utils/Assertion.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/model/modes/GameBoardManager.h"
#include "quorvel/model/solution/BoardSolutionCalculator.h"
#include "quorvel/model/spawn/SpawnBlockManager.h"

namespace quorvel {

GameMode::GameMode() = default;

GameMode::~GameMode() {
    if (solutionCalculator_) solutionCalculator_->stop();
}

bool GameMode::init() {
    // Resets a board left from an earlier init; on the first call it does nothing.
    cleanup();
    initialised_ = true;
    return true;
}

bool GameMode::cleanup() {
    if (!initialised_) return false;
    initialised_ = false;
    if (board_) board_->reset();
    return true;
}

void GameMode::update(float) {
    if (board_) board_->update();
}

Points GameMode::getShapePointsForBlockSet(BlockSet*) {
    // A mode whose block sets are asked for their shapes has to override this.
    muvex::Assertion::fail();
    return {};
}

}  // namespace quorvel
