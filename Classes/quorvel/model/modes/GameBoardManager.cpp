/*
 * Answers two kinds of questions: whether and how one shape lies within another, and which loose
 * blocks a set on the board would meet. The shape functions are static and leave the fitting to
 * ShapeMatcher. The board functions need init first; they gather blocks into a list that grows
 * while it is walked, and use the visited flag of the blocks to take none twice. Those flags live
 * on the blocks themselves, so a search must clear them before the next one begins.
 */
#include "quorvel/model/modes/GameBoardManager.h"

#include "quorvel/model/Running.h"
#include "quorvel/model/board/GameBoard.h"
#include "quorvel/model/modes/GameMode.h"
#include "quorvel/model/modes/ShapeMatcher.h"
#include "quorvel/model/solution/BoardSolutionContext.h"

#include <algorithm>
#include <cmath>

namespace quorvel {

using engine::Vec2;

namespace {

constexpr Vec2 NEIGHBOURS[] = {{1, 0}, {-1, 0}, {0, 1}, {0, -1}};

bool touch(const Vec2& a, const Vec2& b) { return (a - b).lengthSquared() == 1; }

}  // namespace

// --- Shapes ---

bool GameBoardManager::doesMatchShape(Points& target, Points& shape, bool allowMirror, int& rotations, bool& mirrored) {
    // An empty target or a shape that is too large ends here, with the lists, `rotations` and
    // `mirrored` left as they were.
    if (target.empty() || shape.size() > target.size()) return false;
    const ShapeMatcher matcher(target);
    target = matcher.getTarget();
    ShapeMatcher::Place place;
    const bool fits = matcher.fit(shape, allowMirror, place);
    rotations = place.rotations;
    mirrored = place.mirrored;
    return fits;
}

bool GameBoardManager::doesMatchShape(const Points& target, const BlockList& blocks) {
    return ShapeMatcher(target).fit(blocks);
}

// `covered` holds the shape's cells in the target's frame, where the extra cell is looked for;
// fromTarget then brings that cell back to where the shape stands. A shape that already fills the
// target is appended without an extra cell.
void GameBoardManager::getMatchingShapePlusOne(const Points& target, Points shape, Points& out) {
    const ShapeMatcher matcher(target);
    ShapeMatcher::Place place;
    if (!matcher.fit(shape, true, place)) return;

    Points covered;
    for (const Vec2& cell : shape) {
        out.push_back(cell);
        covered.push_back(matcher.toTarget(place, cell));
    }
    Points cells = matcher.getTarget();
    // Sorted, so that the choice among several touching cells doesn't depend on the order in which
    // the target was written.
    sortPoints(cells);
    for (const Vec2& cell : cells) {
        if (holds(covered, cell)) continue;
        if (std::none_of(covered.begin(), covered.end(), [&](const Vec2& other) { return touch(cell, other); }))
            continue;
        out.push_back(matcher.fromTarget(place, cell));
        return;
    }
}

Points GameBoardManager::getCellsOutside(const Points& target, const Points& cells) {
    std::vector<bool> best(cells.size());
    // Four quarter turns, plain for 0 to 3 and mirrored for 4 to 7.
    for (int way = 0; way < 8; ++way) {
        const Points shape = transformShape(target, way % 4, way >= 4);
        for (const Vec2& anchor : shape) {  // the one that lies on the first cell
            std::vector<bool> covered;
            for (const Vec2& cell : cells) covered.push_back(holds(shape, cell - cells[0] + anchor));
            // Vectors of bool compare from the front, so an early cell outweighs all later ones:
            // covering 1,1,0,0 beats 1,0,1,1 although it covers fewer.
            best = std::max(best, covered);
        }
    }
    Points outside;
    for (std::size_t i = 0; i < cells.size(); ++i) {
        if (!best[i]) outside.push_back(cells[i]);
    }
    return outside;
}

Points GameBoardManager::transformShape(Points points, int quarterTurns, bool mirror) {
    const engine::Rect box = BoardMath::normalizePoints(points);
    if (mirror) {
        // With a width of 3, x goes from 0, 1, 2 to 2, 1, 0. Mirroring comes before turning; the
        // other order would give a different shape for odd turns.
        for (Vec2& point : points) point.x = box.size.width - 1 - point.x;
    }
    for (int i = 0; i < quarterTurns; ++i) BoardMath::rotateCW(points);
    BoardMath::normalizePoints(points);
    return points;
}

void GameBoardManager::sortPoints(Points& points) {
    std::sort(points.begin(), points.end(),
              [](const Vec2& a, const Vec2& b) { return a.x != b.x ? a.x < b.x : a.y < b.y; });
}

// --- The board ---

bool GameBoardManager::isCombinableBlock(const Block* block) { return block && !block->isGray() && block->isStopped(); }

bool GameBoardManager::isCombinableBlock(int x, int y) const {
    return isCombinableBlock(board_->getBlockInRange(x, y));
}

void GameBoardManager::addIfAndSetFlag(BlockList& blocks, const Vec2& cell) const {
    Block* block = board_->getBlockInRange(cell);
    // The flag means that the block is in the list already. Without it two neighbours would add
    // each other for ever.
    if (!isCombinableBlock(block) || block->getVisitedFlag()) return;
    block->setVisitedFlag(true);
    blocks.push_back(block);
}

// `out` must be empty at the start, because the second pass skips as many entries as the set has
// blocks.
void GameBoardManager::getSurroundingBlocksAtDirection(BlockList& out, const BlockSet* set, BlockDirection direction,
                                                       bool withNeighbours) const {
    for (Block* block : set->getBlocks()) {
        out.push_back(block);
        block->setVisitedFlag(true);
    }
    const Vec2 ahead = BoardMath::rotateTo(direction, {0, -1});
    // Walked by index, since the list grows meanwhile. A block found here gets its turn too, which
    // leads on through an unbroken row and stops at the first gap.
    for (std::size_t i = 0; i < out.size(); ++i) addIfAndSetFlag(out, out[i]->getGridPosition() + ahead);
    if (!withNeighbours) return;
    // Starts behind the set's own blocks, so it spreads from what lies ahead and not from the
    // set's other sides.
    for (std::size_t i = set->getBlocks().size(); i < out.size(); ++i) {
        for (const Vec2& step : NEIGHBOURS) addIfAndSetFlag(out, out[i]->getGridPosition() + step);
    }
}

BlockList GameBoardManager::getSurroundingBlocks(const BlockSet* set) const {
    BlockList found = set->getBlocks();
    for (Block* block : found) block->setVisitedFlag(true);
    for (std::size_t i = 0; i < found.size(); ++i) {
        for (const Vec2& step : SIDES) addIfAndSetFlag(found, found[i]->getGridPosition() + step);
    }
    Block::ClearFlag(found);
    return found;
}

BlockDirection GameBoardManager::getBlockAttachDirection() const {
    const BlockSet* set = board_->getCurrentBlockSet();
    if (!set || set->isStopped()) return BlockDirection::NONE;
    const ShapeMatcher matcher(running::mode()->getCurrentShapePoints());
    for (const auto direction : {BlockDirection::LEFT, BlockDirection::RIGHT, BlockDirection::DOWN}) {
        BlockList found;
        getSurroundingBlocksAtDirection(found, set, direction, false);
        Block::ClearFlag(found);
        // Something must be picked up: without the size test a set that fits by itself would
        // report a direction with nothing there. Left is tried before right, and right before
        // down.
        if (found.size() > set->getBlocks().size() && matcher.fit(found)) return direction;
    }
    return BlockDirection::NONE;
}

bool GameBoardManager::isBlockAround(const Points& cells) const {
    return std::any_of(cells.begin(), cells.end(), [this](const Vec2& cell) {
        return std::any_of(std::begin(NEIGHBOURS), std::end(NEIGHBOURS), [&](const Vec2& step) {
            return isCombinableBlock(static_cast<int>(cell.x + step.x), static_cast<int>(cell.y + step.y));
        });
    });
}

// The result is a signed step towards the wall. On a length of 10, place 2 gives -2 and place 7
// gives 2; in the exact middle the lower wall wins.
Vec2 GameBoardManager::getDistToClosestWall(const Vec2& cell, bool horizontal) const {
    auto distance = [](float place, int length) {
        const float after = static_cast<float>(length - 1) - place;
        return std::abs(place) > after ? after : -place;
    };
    return horizontal ? Vec2(distance(cell.x, board_->getWidth()), 0) : Vec2(0, distance(cell.y, board_->getHeight()));
}

std::vector<BoardSolutionSummary*> GameBoardManager::calculateAllMoves() const {
    if (!context_) return {};
    context_->searchAll();
    return context_->getSortedSolutionSummaries();
}

}  // namespace quorvel
