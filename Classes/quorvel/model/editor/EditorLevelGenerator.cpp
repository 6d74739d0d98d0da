/*
 * Builds a level stage by stage and tries the pieces on a real board. generateStage takes or
 * invents a shape, cuts it and lets spawnBlocks lay out the pieces; the cells where they came to
 * lie go back into the stage, from which serialize fills a level. A stage is laid out among the
 * earlier ones, so these have to be spawned first. mode_ is set while a board made here is on
 * display.
 */
#include "quorvel/model/editor/EditorLevelGenerator.h"

#include "muvex/model/core/vars/AtomicRef.h"
#include "quorvel/model/Display.h"
#include "quorvel/model/Running.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/model/modes/EditorGameMode.h"
#include "quorvel/model/modes/GameBoardManager.h"
#include "quorvel/model/solution/BoardSolutionCalculator.h"
#include "quorvel/model/spawn/SpawnBlockManager.h"

#include <algorithm>

namespace quorvel {

using engine::Vec2;
using muvex::autoreleased;
using Special = BoardGameSpecialBlockSet::SpecialBlockType;

namespace {

// Each cell once, by column and row, however they were put down.
Points inOrder(Points cells) {
    // unique only drops equal neighbours, so the cells are sorted first.
    GameBoardManager::sortPoints(cells);
    cells.erase(std::unique(cells.begin(), cells.end()), cells.end());
    return cells;
}

}  // namespace

EditorLevelGenerator::EditorLevelGenerator() = default;
// Defined here, where EditorGameMode is complete: the header only declares it, and mode_ has to
// release one.
EditorLevelGenerator::~EditorLevelGenerator() = default;

// Fills the gaps on the way: asking an empty list for stage 2 makes 0, 1 and 2. The index mustn't
// be negative.
EditorStage* EditorLevelGenerator::getStage(int index) {
    while (static_cast<int>(stages_.size()) <= index) stages_.pushBack(autoreleased(new EditorStage));
    return stages_[static_cast<std::size_t>(index)];
}

// --- Inventing ---

bool EditorLevelGenerator::generateStage(const Points& points, int index, int shapeSize, int maxPiece, int minPiece,
                                         bool forceSplit, int size) {
    EditorStage* stage = getStage(index);
    // This drops the old pieces too, so the call below cuts the new cells even without forceSplit.
    // If `points` is empty, that call invents a shape instead.
    stage->clearPoints();
    for (const Vec2& cell : points) stage->add(static_cast<int>(cell.x), static_cast<int>(cell.y), false);
    return generateStage(false, index, shapeSize, maxPiece, minPiece, forceSplit, size);
}

bool EditorLevelGenerator::generateStage(bool regenerate, int index, int shapeSize, int maxPiece, int minPiece,
                                         bool forceSplit, int size) {
    if (size > 0) boardSize = size;
    EditorStage* stage = getStage(index);
    stage->color = Block::GenerateRandomColor();
    if (regenerate || stage->getPoints().empty()) {
        stage->clearPoints();
        generateBlocks(index, shapeSize);
        const float middle = static_cast<float>(boardSize / 2);
        // The new shape starts at (0, 0); on a board of 9 it moves by 4 each way. Cutting comes
        // afterwards, so the pieces get the moved cells.
        stage->offset({middle, middle});
    }
    if (forceSplit || stage->getShapes().empty()) splitBlocks(index, maxPiece, minPiece);
    spawnBlocks(index);
    leaveBoard();
    return true;
}

bool EditorLevelGenerator::splitBlocks(int stage, int maxPiece, int minPiece) {
    return getStage(stage)->generateSmallerShapes(maxPiece, minPiece);
}

void EditorLevelGenerator::leaveBoard() {
    // A level that wasn't started here goes on, and a second call does nothing.
    if (!mode_) return;
    running::display().leaveLevel(GameLevelUnloadSource::Other);
    mode_.reset();
}

bool EditorLevelGenerator::spawnBlocks(int index) {
    leaveBoard();

    mode_ = EditorGameMode::create(boardSize);
    running::display().beginUnseen(mode_);
    mode_->initGameBoard();
    MainGameBoard* board = mode_->getBoard();
    board->setVisible(false);

    // What is there already keeps its place.
    for (const Vec2& cell : inOrder(blankPoints))
        board->addGrayBlockAt(static_cast<int>(cell.x), static_cast<int>(cell.y));
    for (const Vec2& cell : inOrder(spikePoints))
        board->addSpikeBlockAt(static_cast<int>(cell.x), static_cast<int>(cell.y));
    // Earlier stages go exactly where they were recorded, so the new pieces only get the room that
    // is left.
    for (int earlier = 0; earlier < index; ++earlier) {
        for (const Points& shape : getStage(earlier)->getSpawnedShapes()) {
            BlockList blocks;
            mode_->getSpawnBlockManager()->spawnShapeWithExactPositions(blocks, shape, earlier);
        }
    }

    EditorStage* stage = getStage(index);
    stage->clearSpawnedShapes();
    bool placed = true;
    // A copy, since normalizing moves the cells and the stage's own pieces are to keep their place
    // in the shape.
    for (Points shape : stage->getShapes()) {
        BoardMath::normalizePoints(shape);
        const Points cells = cellsOf(mode_->spawn(shape));
        // No cells means no room. The remaining pieces are tried all the same, but the result
        // stays false.
        placed &= !cells.empty();
        if (!cells.empty()) stage->addSpawnedShape(cells);
    }
    stage->setBlockSetPlacementOffset(board->getCurrentBlockSet()->getPlacement());
    return placed;
}

// --- Levels ---

BoardGameLevelDefinition* EditorLevelGenerator::serialize() {
    auto* level = autoreleased(new BoardGameLevelDefinition);
    level->setBoardSize(boardSize);
    level->setMoveConstraint(moveLimit);
    level->setNumMovesTwoStars(movesForTwoStars);
    level->setNumMovesThreeStars(movesForThreeStars);
    level->setDifficulty(difficulty);
    level->setSpecialBlocks(Special::Blank, inOrder(blankPoints));
    level->setSpecialBlocks(Special::Spike, inOrder(spikePoints));
    for (const auto& drawn : stages_) {
        if (drawn->getPoints().empty()) continue;
        auto* stage = autoreleased(new BoardStage);
        stage->type = stageType;
        stage->color = drawn->color;
        stage->blockSetOffset = drawn->getBlockSetPlacementOffset();
        stage->points = drawn->getPoints();
        stage->spawnPoints = drawn->getSpawnedShapes();
        level->add(stage);
    }
    return level;
}

void EditorLevelGenerator::saveLevel(int number, const std::vector<int>& permutation) {
    BoardGameLevelDefinition* level = serialize();
    if (!permutation.empty()) level->setStagePermutation(permutation);
    level->setId(number);
    level->save(number);
}

std::vector<BoardSolutionSummary*> EditorLevelGenerator::calculateSolutions() {
    using Calculator = BoardSolutionCalculator;
    std::vector<BoardSolutionSummary*> found;
    Calculator* calculator = running::solutions();
    if (!calculator) return found;
    // The callback writes into the local `found` and mustn't outlive this call; hence the single
    // run and the unregistering at the end.
    calculator->registerSolutionMonitor(
        Calculator::SolutionPrecision::All, this,
        [&found](std::vector<BoardSolutionSummary*>& solutions) { found = solutions; },
        Calculator::RegistrationPolicy::Once, false);
    calculator->monitor(this, 0);
    calculator->forceSolutionNow();
    calculator->unregisterSolutionMonitor(this);  // there may have been nothing to search
    return found;
}

void EditorLevelGenerator::offsetBoard(const Vec2& by) {
    for (auto* cells : {&blankPoints, &spikePoints}) {
        for (Vec2& cell : *cells) cell += by;
    }
    // Moves the shape and the pieces laid out on the board. The pieces from the cut stay as they
    // are; spawnBlocks normalizes them anyway.
    for (const auto& stage : stages_) stage->offset(by);
}

void EditorLevelGenerator::resize(int size) {
    boardSize = size;
    // The outermost rows and columns are cleared as well: with size 9, cells from 1 to 7 stay. The
    // stages aren't touched.
    const float last = static_cast<float>(size) - 1;
    for (auto* cells : {&blankPoints, &spikePoints}) {
        std::erase_if(*cells, [last](const Vec2& cell) {
            return cell.x <= 0 || cell.y <= 0 || cell.x >= last || cell.y >= last;
        });
    }
}

}  // namespace quorvel
