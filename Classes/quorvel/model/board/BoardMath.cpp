/*
 * Converts cells and steps between the board and the frame in which a block set falls down, and
 * uses that to choose blocks and to place cells on the screen. A step is merely rotated, while a
 * cell is also shifted by the corner from getCorner, so the two must not be mixed up. For the
 * screen, a cell is turned by the direction of the board's current set, scaled, and added to the
 * lower left corner of the drawn board. The stored width and height feed the shift and have to
 * match the board.
 */
#include "quorvel/model/board/BoardMath.h"

#include "muvex/utils/Assertion.h"
#include "muvex/utils/RenderUtils.h"
#include "muvex/utils/render/nodehelper.h"
#include "quorvel/model/board/GameBoard.h"
#include "quorvel/model/board/block/DisplayBlock.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace quorvel {

using engine::Vec2;

namespace {

float distance(float a, float b) { return std::abs(a - b); }

// Where the lower left corner of the drawn board and its cells are.
struct BoardOnScreen {
    // Reads the board's place, scale and direction once, so the result is stale as soon as the
    // board moves or turns. Half the scaled size is subtracted because the board's position is
    // taken to be its centre. Without a current set the direction is NONE, and place() then runs
    // into the assertions of getCorner and rotateTo.
    explicit BoardOnScreen(GameBoard* board)
        : math(board->getMath()),
          direction(board->getBlockSetDirection()),
          cell(Block::size * board->getScale()),
          origin(board->getPosition() - Vec2(muvex::nodehelper::getscaledsize(board)) * 0.5f) {}

    // The offset is in cells and is added after the turn, so it runs along the screen's axes:
    // (0.5, 0.5) is the middle of the cell whichever way the set travels.
    Vec2 place(const Vec2& cellOnBoard, const Vec2& offset) const {
        return origin + (offset + math.transformFrom(direction, cellOnBoard)) * cell;
    }

    const BoardMath& math;
    BlockDirection direction;
    float cell;
    Vec2 origin;
};

}  // namespace

void BoardMath::setSize(int width, int height) {
    width_ = width;
    height_ = height;
}

// Takes the set's own downward step (0, −1) to its way over the board: RIGHT gives (1, 0), LEFT
// (−1, 0), UP (0, 1). NONE has no rotation and hits the assertion.
Vec2 BoardMath::rotateTo(BlockDirection direction, const Vec2& step) {
    switch (direction) {
        case BlockDirection::UP:
            return {-step.x, -step.y};
        case BlockDirection::DOWN:
            return step;
        case BlockDirection::RIGHT:
            return {-step.y, step.x};
        case BlockDirection::LEFT:
            return {step.y, -step.x};
        default:
            muvex::Assertion::fail();
            return step;
    }
}

Vec2 BoardMath::rotateFrom(BlockDirection direction, const Vec2& step) {
    // The two quarter turns undo each other, the other two themselves.
    if (direction == BlockDirection::RIGHT) return rotateTo(BlockDirection::LEFT, step);
    if (direction == BlockDirection::LEFT) return rotateTo(BlockDirection::RIGHT, step);
    return rotateTo(direction, step);
}

// Rotates first, then shifts. On a board of 10 by 8 with RIGHT, (2, 3) turns to (−3, 2), and the
// corner (9, 0) brings it to (6, 2).
Vec2 BoardMath::transformTo(BlockDirection direction, const Vec2& cell) const {
    return rotateTo(direction, cell) + getCorner(direction);
}

// Undoes transformTo in reverse order, so the shift goes first: (6, 2) less (9, 0) is (−3, 2),
// which turns back to (2, 3).
Vec2 BoardMath::transformFrom(BlockDirection direction, const Vec2& cell) const {
    return rotateFrom(direction, cell - getCorner(direction));
}

Vec2 BoardMath::getCorner(BlockDirection direction) const {
    const float right = static_cast<float>(width_ - 1), top = static_cast<float>(height_ - 1);
    switch (direction) {
        case BlockDirection::UP:
            return {right, top};
        case BlockDirection::DOWN:
            return {0, 0};
        case BlockDirection::RIGHT:
            return {right, 0};
        case BlockDirection::LEFT:
            return {0, top};
        default:
            muvex::Assertion::fail();
            return {0, 0};
    }
}

BlockDirection BoardMath::getOpposite(BlockDirection direction) {
    switch (direction) {
        case BlockDirection::UP:
            return BlockDirection::DOWN;
        case BlockDirection::DOWN:
            return BlockDirection::UP;
        case BlockDirection::RIGHT:
            return BlockDirection::LEFT;
        case BlockDirection::LEFT:
            return BlockDirection::RIGHT;
        default:
            return direction;
    }
}

BlockDirection BoardMath::turnClockwise(BlockDirection direction) {
    switch (direction) {
        case BlockDirection::UP:
            return BlockDirection::RIGHT;
        case BlockDirection::RIGHT:
            return BlockDirection::DOWN;
        case BlockDirection::DOWN:
            return BlockDirection::LEFT;
        case BlockDirection::LEFT:
            return BlockDirection::UP;
        default:
            return direction;
    }
}

BlockDirection BoardMath::turnCounterClockwise(BlockDirection direction) {
    return getOpposite(turnClockwise(direction));
}

int BoardMath::getQuarterTurns(BlockDirection direction) {
    switch (direction) {
        case BlockDirection::RIGHT:
            return 1;
        case BlockDirection::UP:
            return 2;
        case BlockDirection::LEFT:
            return 3;
        default:
            return 0;
    }
}

bool BoardMath::isHorizontal(BlockDirection direction) {
    return direction == BlockDirection::UP || direction == BlockDirection::DOWN;
}

// NONE against a real direction passes through all the tests to 0, the same answer as for two
// equal directions.
int BoardMath::getTurnDelta(BlockDirection from, BlockDirection to) {
    if (from == to) return 0;
    if (getOpposite(from) == to) return 2;
    if (turnClockwise(from) == to) return 1;
    return turnCounterClockwise(from) == to ? -1 : 0;
}

Vec2 BoardMath::getCornerBetween(BlockDirection a, BlockDirection b) {
    // Past this test one direction is LEFT or RIGHT and the other UP or DOWN, so each settles one
    // sign. A set going LEFT enters from the right and one going DOWN from the top, hence (1, 1).
    if (std::abs(getTurnDelta(a, b)) != 1) return {0, 0};
    const bool left = a == BlockDirection::LEFT || b == BlockDirection::LEFT;
    const bool down = a == BlockDirection::DOWN || b == BlockDirection::DOWN;
    return {left ? 1.0f : -1.0f, down ? 1.0f : -1.0f};
}

// Needs at least one point, and coordinates within ±1000 for the start values to give way. Cells
// (2, 3) and (4, 3) become (0, 0) and (2, 0); the result has origin (2, 3) and size (3, 1), as the
// added 1 counts whole cells.
engine::Rect BoardMath::normalizePoints(Points& points) {
    Vec2 low(1000, 1000), high(-1000, -1000);
    for (const Vec2& point : points) {
        low = {std::min(low.x, point.x), std::min(low.y, point.y)};
        high = {std::max(high.x, point.x), std::max(high.y, point.y)};
    }
    for (Vec2& point : points) point -= low;
    return {low, engine::Size(high - low + Vec2(1, 1))};
}

Points& BoardMath::rotateCW(Points& points) {
    for (Vec2& point : points) point = {-std::trunc(point.y), std::trunc(point.x)};
    return points;
}

// Measures from cell to cell without the extra 1 of normalizePoints: blocks in columns 2 to 4 of
// one row give the size (2, 0). An anchor of 0.5 in getPositionOnBlocks thus lands on column 3.
engine::Rect BoardMath::getBox(const BlockList& blocks) {
    Vec2 low(10000, 10000), high(-10000, -10000);
    for (const Block* block : blocks) {
        const Vec2& cell = block->getGridPosition();
        low = {std::min(low.x, cell.x), std::min(low.y, cell.y)};
        high = {std::max(high.x, cell.x), std::max(high.y, cell.y)};
    }
    return {low, engine::Size(high - low)};
}

Vec2 BoardMath::getPositionOnBlocks(const BlockList& blocks, const Vec2& anchor) {
    const engine::Rect box = getBox(blocks);
    return box.origin + anchor * Vec2(box.size);
}

Block* BoardMath::getBestBlock(const Block* reference, const BlockList& blocks, BlockDirection direction,
                               BestRefrenceBlockAlgorithm algorithm) const {
    using Algorithm = BestRefrenceBlockAlgorithm;
    const float referenceX = reference ? transformFrom(direction, reference->getGridPosition()).x : 0;

    // Compares cells already turned into the set's frame. The tests are strict, so among full
    // equals the block that comes first in the list stays; HighestNear without a reference goes by
    // height alone.
    auto isBetter = [&](const Vec2& cell, const Vec2& best) {
        const bool level = cell.y == best.y;
        switch (algorithm) {
            case Algorithm::HighestNear:
                return cell.y > best.y ||
                       (reference && level && distance(cell.x, referenceX) < distance(best.x, referenceX));
            case Algorithm::HighestLeft:
                return cell.y > best.y || (level && cell.x < best.x);
            case Algorithm::HighestRight:
                return cell.y > best.y || (level && cell.x > best.x);
            case Algorithm::LowestLeft:
                return cell.y < best.y || (level && cell.x < best.x);
            case Algorithm::LowestRight:
                return cell.y < best.y || (level && cell.x > best.x);
        }
        return false;
    };

    Block* best = nullptr;
    Vec2 bestCell;
    for (Block* block : blocks) {
        const Vec2 cell = transformFrom(direction, block->getGridPosition());
        if (best && !isBetter(cell, bestCell)) continue;
        best = block;
        bestCell = cell;
    }
    return best;
}

Vec2 BoardMath::getWorldPositionOfBlockOnBoard(GameBoard* board, const Vec2& cell, const Vec2& offset) {
    return BoardOnScreen(board).place(cell, offset);
}

engine::Rect BoardMath::getWorldRectOfBlocksOnBoard(GameBoard* board, const BlockList& blocks) {
    const BoardOnScreen screen(board);
    Points centers;
    for (const Block* block : blocks) centers.push_back(screen.place(block->getGridPosition(), {0.5f, 0.5f}));
    return muvex::RenderUtils::getRectFromPoints(centers);
}

DisplayBlock* BoardMath::getBlockAccordingToWorldAnchor(GameBoard* board, const Vec2& anchor, bool horizontalFirst) {
    const BlockSet* set = board->getCurrentBlockSet();
    if (!set || set->isStopped()) return nullptr;

    Points cells;
    for (const Block* block : set->getBlocks()) {
        cells.push_back(board->getMath().transformFrom(set->getDirection(), block->getGridPosition()));
    }
    const engine::Rect box = muvex::RenderUtils::getRectFromPoints(cells);
    // A box one cell wide or high has length 0. Its cells all get the fraction 0, which avoids
    // dividing by zero and leaves the choice to the other axis.
    auto fraction = [](float offset, float length) { return length > 0 ? offset / length : 0; };

    Block* best = nullptr;
    std::pair<float, float> bestDistance;
    for (std::size_t i = 0; i < cells.size(); ++i) {
        const float x = distance(anchor.x, fraction(cells[i].x - box.getMinX(), box.size.width));
        const float y = distance(anchor.y, fraction(cells[i].y - box.getMinY(), box.size.height));
        // Pairs compare their first part first, so the second axis only breaks ties. In a row of
        // three cells the x fractions are 0, 0.5 and 1, and the anchor x 1 picks the last.
        const auto away = horizontalFirst ? std::pair(x, y) : std::pair(y, x);
        if (best && away >= bestDistance) continue;
        best = set->getBlocks()[i];
        bestDistance = away;
    }
    return dynamic_cast<DisplayBlock*>(best);
}

}  // namespace quorvel
