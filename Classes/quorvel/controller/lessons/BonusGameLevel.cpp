/*
 * Adds one three-cell stage to the end of the level's definition when the level starts. The
 * definition can still hold the stage from an earlier start, so the type of the last stage decides
 * whether another is added.
 */
#include "quorvel/controller/lessons/BonusGameLevel.h"

#include "quorvel/controller/QRVGameplayController.h"
#include "quorvel/controller/Running.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/model/levels/BoardGameLevelDefinition.h"

namespace quorvel {

namespace {

// A kind of its own, so that a level that is tried again doesn't grow with every try.
class BonusStage : public BoardStage {};

// Searches column by column, at least 3 cells from the edges; a board of 10 by 10 offers 3 to 6
// both ways. With a side of 6 or less, or no free cell, it gives the centre, which may be taken.
engine::Vec2 findFreeCell(const MainGameBoard* board) {
    const int margin = 3;
    for (int x = margin; x < board->getWidth() - margin; ++x) {
        for (int y = margin; y < board->getHeight() - margin; ++y) {
            if (!board->getBlockAt(x, y)) return {static_cast<float>(x), static_cast<float>(y)};
        }
    }
    return board->getCenterCell();
}

}  // namespace

void BonusGameLevel::start() {
    QrvGameLevel::start();
    BoardGameLevelDefinition* level = running::controller()->getGameDefinition();
    if (!level || !running::board()) return;
    const int count = level->getBoardStageCount();
    if (count > 0 && dynamic_cast<BonusStage*>(level->getBoardStage(count - 1))) return;

    auto* stage = engine::autoreleased(new BonusStage);
    stage->type = BoardStageType::SimpleCollective;
    stage->points = {{0, 0}, {1, 0}, {1, 1}};
    stage->spawnPoints = {{{0, 0}, {1, 0}}, {findFreeCell(running::board())}};
    level->add(stage);
}

}  // namespace quorvel
