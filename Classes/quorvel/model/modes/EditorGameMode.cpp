/*
 * Sets up a board with its helpers and one red block for the player, and lays further shapes on it
 * when asked. initGameBoard has to run before spawn, which uses the spawn manager made there.
 */
#include "quorvel/model/modes/EditorGameMode.h"

#include "quorvel/model/Display.h"
#include "quorvel/model/Running.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/model/modes/GameBoardManager.h"
#include "quorvel/model/solution/BoardSolutionCalculator.h"
#include "quorvel/model/spawn/SpawnBlockManager.h"

namespace quorvel {

EditorGameMode* EditorGameMode::create(int boardSize) {
    auto* mode = muvex::autoreleased(new EditorGameMode);
    mode->boardSize_ = boardSize;
    return mode;
}

void EditorGameMode::initGameBoard() {
    board_ = MainGameBoard::create(boardSize_, boardSize_);
    running::display().showBoard(board_);

    solutionCalculator_ = muvex::autoreleased(new BoardSolutionCalculator);
    spawnBlockManager_ = SpawnBlockManager::create();
    spawnBlockManager_->setMaxSpawnCount(1000);
    spawnBlockManager_->setColor(BlockColor::Red);
    gameBoardManager_ = muvex::autoreleased(new GameBoardManager);
    gameBoardManager_->init(board_);

    // The factory needs this one-cell piece before the next line can make a set from it.
    board_->getBlockSetFactory()->push({{0, 0}}, -1, BlockColor::Red);
    board_->generateNewBlockSet();
    setAutoSpawnEnabled(false);
    board_->setWallBounceEnabled(true);
    board_->setRotation(0);
}

BlockList EditorGameMode::spawn(const Points& shape) {
    // Noted before the spawning is tried, so a shape that found no room is in the list as well.
    spawnedShapePoints_.insert(spawnedShapePoints_.end(), shape.begin(), shape.end());
    BlockList blocks;
    spawnBlockManager_->spawnShape(blocks, shape, 0);
    return blocks;
}

}  // namespace quorvel
