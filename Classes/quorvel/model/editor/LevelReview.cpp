/*
 * Judges levels and measures them, mostly by laying out their stages with LevelRehearsal and
 * searching them. findFlaw goes from cheap checks to costly ones and stops at the first flaw, so
 * it names one even when there are several. countBestMoves gives the length that getStarMarks
 * turns into limits for the stars. Nothing is kept between calls.
 */
#include "quorvel/model/editor/LevelReview.h"

#include <algorithm>
#include "quorvel/model/editor/LevelRehearsal.h"
#include "quorvel/model/modes/GameBoardManager.h"
#include "quorvel/model/solution/BoardSolutionSummary.h"

namespace quorvel {

std::string LevelReview::findFlaw(BoardGameLevelDefinition* level) {
    if (const std::string fault = level->findFault(); !fault.empty()) return fault;
    for (int i = 0; i < level->getBoardStageCount(); ++i) {
        const BoardStage* stage = level->getBoardStage(i);
        if (stage->type == BoardStageType::None) return "a stage is of no known type";
        // At least one block must be left to pick up: with a piece of 4 cells and a shape of 4
        // there would be nothing to do.
        if (!stage->spawnPoints.empty() && stage->spawnPoints[0].size() >= stage->points.size())
            return "a piece is as large as its shape";
        if (const std::string flaw = findFlawAtStart(level, i); !flaw.empty()) return flaw;
        // The search of a blank level's first stage goes through them all.
        if (stage->isIterative() || (stage->type == BoardStageType::BlankCollective && i > 0)) continue;

        LevelRehearsal rehearsal(level);
        // The result can be ignored: findFlawAtStart has just laid this stage in the same way, and
        // the piece came in.
        rehearsal.layStage(i);
        auto* search = rehearsal.createSearch();
        search->search(INT_MAX, 1);
        if (search->getSolutions().empty()) return "it can't be solved";
    }
    return "";
}

std::string LevelReview::findFlawAtStart(BoardGameLevelDefinition* level, int stage) {
    LevelRehearsal rehearsal(level);
    // Blank blocks are anybody's: any of them may still be there.
    if (!rehearsal.layStage(stage, level->getBoardStage(stage)->type == BoardStageType::BlankCollective))
        return "the piece can't come in";

    const GameBoard* board = rehearsal.getBoard();
    const engine::Vec2 back = BoardMath::rotateTo(rehearsal.getPiece()->getDirection(), {0, 1});
    const auto last = static_cast<float>(board->getWidth() - 1);
    bool atWall = false, touches = false;
    for (const Block* block : rehearsal.getPiece()->getBlocks()) {
        const engine::Vec2 behind = block->getGridPosition() + back;
        // The outermost cells are the wall. On a board 12 wide these are 0 and 11, so a block at
        // 10 with its back to the higher side lies at the wall. One such block is enough for the
        // whole piece.
        atWall |= std::min(behind.x, behind.y) == 0 || std::max(behind.x, behind.y) == last;
        // Goes through the cell and its eight neighbours: 0 is the corner at (−1, −1), 4 the cell
        // itself. It relies on getBlockAt not reporting the piece's own blocks, or each piece
        // would touch itself.
        for (int i = 0; i < 9; ++i) {
            const int x = block->getColumn() + i % 3 - 1, y = block->getRow() + i / 3 - 1;
            const bool inside = std::min(x, y) > 0 && std::max(x, y) < board->getWidth() - 1;
            touches |= inside && board->getBlockAt(x, y);
        }
    }
    return !atWall ? "the piece starts in mid-board" : touches ? "the piece starts touching a block" : "";
}

std::string LevelReview::nameShape(const Points& shape) {
    std::string first;
    // Four turns, each plain and mirrored, are all written as letters, a cell at (1, 2) as "bc",
    // and the alphabetically first name wins. Sorting the cells keeps their order in the shape
    // from changing the name.
    for (int form = 0; form < 8; ++form) {
        Points cells = GameBoardManager::transformShape(shape, form % 4, form >= 4);
        GameBoardManager::sortPoints(cells);
        std::string name;
        for (const engine::Vec2& cell : cells)
            name += {static_cast<char>('a' + cell.x), static_cast<char>('a' + cell.y)};
        if (first.empty() || name < first) first = name;
    }
    return first;
}

int LevelReview::countBestMoves(BoardGameLevelDefinition* level) {
    const int last = level->getBoardStageCount() - 1;
    const BoardStage* stage = level->getBoardStage(last);
    LevelRehearsal rehearsal(level);
    // What the last stage of a blank level finds depends on the way there.
    if (stage->isIterative() || !rehearsal.layStage(stage->type == BoardStageType::BlankCollective ? 0 : last))
        return 0;
    auto* search = rehearsal.createSearch();
    search->searchAll();

    // Of several equally good ways each must earn all stars.
    const auto solutions = search->getSortedSolutionSummaries();
    int moves = 0;
    for (const BoardSolutionSummary* solution : solutions) {
        if (solution->getTotal() > solutions[0]->getTotal()) break;
        const BlockSet* lastSet = solution->getStates().front()->getBlockSet();
        for (const auto& state : solution->getStates()) {
            // What is left of the way once the last piece is in play. If the whole takes 9 and its
            // earliest state comes after 5 moves and 1 drop, 3 remain. Without any solution the
            // result stays 0.
            if (state->getBlockSet() == lastSet)
                moves = std::max(moves, solution->getTotal() - state->moves - state->drops);
        }
    }
    return moves;
}

std::vector<int> LevelReview::getStarMarks(int bestMoves) {
    // The distance between marks grows with the level: 10 moves give a step of 2 and the marks 10,
    // 12, 16, 20, 24, 28, 34, 40. Below 3 moves the division gives 0, and without the lower limit
    // all marks would be the same.
    const int step = std::max(1, (bestMoves + 2) / 5);
    std::vector<int> marks;
    for (const int steps : {0, 1, 3, 5, 7, 9, 12, 15}) marks.push_back(bestMoves + steps * step);
    return marks;
}

}  // namespace quorvel
