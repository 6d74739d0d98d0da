// Clearing in bulk, rings, and the blocks that hold on to their neighbours: what power-ups do to a board.

#include "muvex/utils/Assertion.h"
#include "quorvel/model/board/GameBoard.h"
#include "quorvel/model/board/rings/RingBlocksIterator.h"

#include <algorithm>
#include <cmath>

namespace quorvel {

using engine::Vec2;
using muvex::Assertion;

namespace {

// Autoreleased, so a group lives on only when completionGroups_ takes it; one that stays empty can
// simply be dropped.
CompleteSimpleGroup* newGroup(int ticks) { return engine::autoreleased(new CompleteSimpleGroup(ticks)); }

// Calls the function with each cell of a square until it returns true: opposite cells in turn, first of the rows, then
// of the columns. The corners come twice.
template <class Function>
void forEachCellOfSquare(const Vec2& center, int radius, Function function) {
    // A side has 2 * radius + 2 cells because the centre is two cells wide. With the centre at 10
    // and radius 1 it runs from 9 to 12, round the cells 10 and 11.
    const int left = static_cast<int>(center.x) - radius, right = left + 2 * radius + 1;
    const int low = static_cast<int>(center.y) - radius, high = low + 2 * radius + 1;
    for (int x = left; x <= right; ++x) {
        // The || skips the opposite cell once the function has returned true. A function that
        // returns false must cope with the second call for a corner.
        if (function(x, low) || function(x, high)) return;
    }
    for (int y = low; y <= high; ++y) {
        if (function(left, y) || function(right, y)) return;
    }
}

}  // namespace

// --- Clearing in bulk ---

void GameBoard::clearBlock(Block* block) {
    // Keeps a block from entering clearedBlocks_ twice. The mark and the list change together,
    // here and in removeCleared().
    if (block->isCleared()) return;
    block->setCleared(true);
    clearedBlocks_.pushBack(block);
}

void GameBoard::unclearBlock(Block* block) {
    // removeCleared() doesn't check the mark itself, so callers that don't know the block's state
    // come through here.
    if (block->isCleared()) removeCleared(block);
}

void GameBoard::removeCleared(Block* block) {
    block->setCleared(false);
    clearedBlocks_.eraseObject(block);
}

// A block vanishes with the first group that clears it.
void GameBoard::clearInto(CompleteSimpleGroup* group, Block* block) {
    // Callers pass whatever a cell holds: null, centre and gray blocks are passed over. The
    // cleared check has to come before clearBlock() sets the mark, and it keeps a block out of a
    // second group.
    if (!block || block->isCleared() || block->isCenterOrGray()) return;
    group->add(block);
    clearBlock(block);
}

void GameBoard::addIfNotEmpty(CompleteSimpleGroup* group) {
    if (!group->isEmpty()) completionGroups_.pushBack(group);
}

void GameBoard::explode(Block* block) {
    // Read before the removal, since the board's hold on the block may be the last one.
    const int column = block->getColumn(), row = block->getRow();
    removeBlock(block);
    for (int x = column - 1; x <= column + 1; ++x) {
        for (int y = row - 1; y <= row + 1; ++y) {
            Block* neighbour = getBlockInRange(x, y);
            // Neighbours go at once, without a group or a cleared mark. The exploded block's own
            // cell is visited too, but is empty by now.
            if (neighbour && !neighbour->isCenterOrGray()) removeBlock(neighbour);
        }
    }
}

void GameBoard::clearCross(Block* block) {
    auto* group = newGroup(5);
    // Listed before it is filled, so it is there even if no block gets into it.
    completionGroups_.pushBack(group);
    auto clearArm = [&](int dx, int dy) {
        // Each arm starts on the block itself. The first arm clears it, the other three find it
        // cleared, skip it and walk on. With a width of 20 the right arm goes up to x = 18 and the
        // left one down to x = 2.
        int x = block->getColumn(), y = block->getRow();
        // Towards the low sides the arms end one cell early.
        while ((dx <= 0 || x < width_ - 1) && (dx >= 0 || x > 1) && (dy <= 0 || y < height_ - 1) &&
               (dy >= 0 || y > 1)) {
            Block* next = getBlockInRange(x, y);
            // An empty cell or the centre ends the arm. A gray block doesn't: clearInto() passes
            // over it and the arm goes on behind it.
            if (!next || next->isCenter()) return;
            clearInto(group, next);
            x += dx;
            y += dy;
        }
    };
    clearArm(0, 1);
    clearArm(0, -1);
    clearArm(1, 0);
    clearArm(-1, 0);
}

void GameBoard::clearDiagonalCross() {
    BlockList rising, falling;
    auto collect = [&](int x, int y, BlockList& band) {
        Block* block = getBlockInRange(x, y);
        if (block && block->isClearable()) band.push_back(block);
    };
    for (int i = 1; i <= width_ - 3; ++i) {
        // Each band is three cells high in every column. For i = 5 and a width of 20, the rising
        // band takes rows 4 to 6 of column 5, the falling one the same rows of column 14.
        for (int y : {i, i - 1, i + 1}) {
            collect(i, y, rising);
            collect(width_ - 1 - i, y, falling);
        }
    }
    auto* group = newGroup(2);
    // Only the band with more clearable blocks goes; when both have the same number, it is the
    // falling one.
    for (Block* block : falling.size() < rising.size() ? rising : falling) clearInto(group, block);
    addIfNotEmpty(group);
}

bool GameBoard::compareBlocksByCenterVicinity(const Block* a, const Block* b) const {
    auto distance = [&](const Block* block) {
        auto away = [&](int place) {
            // Two neighbouring places count as distance 0. With a width of 20, places 10 and 11
            // give 0, 9 gives -1 and 12 gives 1.
            const int offset = place - width_ / 2;
            return offset > 0 ? offset - 1 : offset;
        };
        // Cut to a whole number, so offsets (3, 1) and (3, 0) are both at distance 3, and the
        // column and then the row decide. Blocks in different cells thus never tie, which gives
        // std::sort one definite order.
        return static_cast<int>(std::hypot(away(block->getColumn()), away(block->getRow())));
    };
    const int distanceA = distance(a), distanceB = distance(b);
    if (distanceA != distanceB) return distanceA > distanceB;
    if (a->getColumn() != b->getColumn()) return a->getColumn() > b->getColumn();
    return a->getRow() > b->getRow();
}

void GameBoard::clearFurthestBlocks(int count) {
    BlockList candidates;
    for (const auto& block : blocks_) {
        if (block->isClearable()) candidates.push_back(block);
    }
    std::sort(candidates.begin(), candidates.end(),
              [this](const Block* a, const Block* b) { return compareBlocksByCenterVicinity(a, b); });
    // A negative count becomes 0 and one beyond the list its size, so resize() can only shorten
    // the list and adds no null pointers. With 12 candidates a count of 30 leaves 12.
    candidates.resize(std::clamp<std::size_t>(std::max(count, 0), 0, candidates.size()));

    auto* group = newGroup(20);
    completionGroups_.pushBack(group);
    for (Block* block : candidates) clearInto(group, block);
}

void GameBoard::clearSingleBlock(Block* block) {
    // Full rings go first, as rings. If the block belonged to one it is marked by now, and gets no
    // group of its own.
    checkForCompleteSquares(currentSet_);
    if (block->isCleared()) return;
    clearBlock(block);
    completionGroups_.pushBack(engine::autoreleased(new CompleteSingleBlock(5, block)));
}

void GameBoard::piercePath(const Vec2& start, int direction, int from) {
    checkForCompleteSquares(currentSet_);

    int x = static_cast<int>(start.x), y = static_cast<int>(start.y), dx = 0, dy = 0;
    // Apart from -1 the value of `from` plays no part: the path then begins at the start cell.
    // From the edge, start only gives the column or the row.
    const bool fromEdge = from == -1;
    switch (direction) {
        case 0:
            dy = -1;
            if (fromEdge) y = height_ - 2;
            break;
        case 1:
            dy = 1;
            if (fromEdge) y = 1;
            break;
        case 2:
            dx = 1;
            if (fromEdge) x = 1;
            break;
        case 3:
            dx = -1;
            if (fromEdge) x = width_ - 2;
            break;
        default:
            return;
    }
    auto* group = newGroup(30);
    // Runs to the end of the board, through gaps and past the centre, as clearInto() passes over
    // what can't be cleared. The range check comes first because getBlockAt() expects a cell on
    // the board.
    for (; blockInRange(x, y); x += dx, y += dy) clearInto(group, getBlockAt(x, y));
    addIfNotEmpty(group);
}

void GameBoard::removeAllSideBlocks() {
    auto* group = newGroup(3);
    for (Block* block : getBlocksDisconnectedFromCenter()) clearInto(group, block);
    addIfNotEmpty(group);
}

BlockList GameBoard::getBlocksDisconnectedFromCenter() {
    Assertion::fail();  // loose blocks belong to every board now, so there is no such thing
    return {};
}

// --- Rings ---

void GameBoard::checkForCompleteSquares(BlockSet* set) {
    // The outermost ring is left out.
    for (int ring = 0; ring < ringCount_ - 1; ++ring) {
        BlockList blocks;
        RingBlocksIterator cells(this, ring);
        while (cells.hasNext()) {
            Block* block = cells.next();
            // Cleared blocks don't count, so a ring that is on its way out isn't reported again by
            // the next check.
            if (block && !block->isCleared()) blocks.push_back(block);
        }
        if (static_cast<int>(blocks.size()) < cells.getLength()) continue;
        // Blocks that aren't opaque help to fill a ring. Made opaque, they are no longer
        // candidates for removal in evaluateNonOpaqueBlocks().
        for (Block* block : blocks) block->setOpaque(true);
        fillAndForceRingClear(ring + 1, set);
    }
}

void GameBoard::completeClearingAllRings() {
    for (const auto& group : completionGroups_) {
        // Groups of other kinds stay as they are.
        if (auto* ring = dynamic_cast<CompleteRing*>(group.get())) ring->setComplete();
    }
}

int GameBoard::getHighestCurrentRingClear() const {
    // Stays 0 while no ring is clearing, so forceRing() begins with radius 1; with 3 as the
    // highest it takes 4.
    int highest = 0;
    for (const auto& group : completionGroups_) {
        if (auto* ring = dynamic_cast<CompleteRing*>(group.get())) highest = std::max(highest, ring->getRing());
    }
    return highest;
}

int GameBoard::calculateRingGaps(int ring) {
    int gaps = 0;
    // Takes the ring's index, not its radius: ring 0 is the square of radius 1. A cleared block
    // that still lies in its cell is no gap.
    RingBlocksIterator cells(this, ring);
    while (cells.hasNext()) gaps += !cells.next();
    return gaps;
}

void GameBoard::fillAndForceRingClear(int radius, BlockSet* set) {
    // Both reports go out before a cell is filled or marked. The set is null when the ring is
    // forced.
    completeRing(radius, set);
    ringsFormed({radius});

    forEachCellOfSquare(center_, radius, [&](int x, int y) {
        Block* block = getBlockInRange(x, y);
        if (!block) block = createBlock(x, y, BlockColor::None, true);
        // Checked again because createBlock() gives null off the board. The second visit to a
        // corner does no harm, as clearBlock() ignores marked blocks.
        if (block && !block->isCenterOrGray()) clearBlock(block);
        return false;
    });
}

Block* GameBoard::fillRandomBlock() {
    Block* filled = nullptr;
    for (int radius = 1; radius <= 8 && !filled; ++radius) {
        forEachCellOfSquare(center_, radius, [&](int x, int y) {
            // createBlock() gives null for a taken cell, so the first block it returns marks the
            // nearest gap in walking order; nothing here is random. The result is null when all
            // eight squares are full.
            filled = createBlock(x, y, BlockColor::None, true);
            return filled != nullptr;
        });
    }
    return filled;
}

void GameBoard::shiftBlockSquare(int radius) {
    forEachCellOfSquare(center_, radius, [&](int x, int y) {
        Block* block = getBlockInRange(x, y);
        if (block && !block->isCenterOrGray()) removeBlock(block);
        return false;
    });

    auto pull = [&](int x, int y, Move move) {
        Block* block = getBlockInRange(x, y);
        if (!block) return;
        // Blocks that aren't opaque are removed instead of moved. The cast gives both branches the
        // type void.
        block->isOpaque() ? static_cast<void>(moveBlockByOneSpot(block, move)) : removeBlock(block);
    };
    const int outside = ringCount_ - radius, side = 2 * radius + 2;
    const int first = static_cast<int>(center_.x) - radius;
    // Every other time the strips reach one cell farther out.
    for (int j = shiftToggle_; j < outside + shiftToggle_; ++j) {
        // Low falls and high rises with j, so the strips move from the inside out, each into cells
        // that the one before has left; moveBlock() refuses taken cells, so the other way round
        // they would block each other. With 8 rings and radius 3, low runs from 6 to 2 and high
        // from 13 to 17, or one farther out when shiftToggle_ is set.
        const int low = outside + 1 - j, high = side + outside + j;
        for (int along = first; along < first + side; ++along) {
            pull(low, along, &GameBoard::moveBlockRight);
            pull(high, along, &GameBoard::moveBlockLeft);
            pull(along, low, &GameBoard::moveBlockDown);
            pull(along, high, &GameBoard::moveBlockUp);
        }
    }
    shiftToggle_ = !shiftToggle_;
}

bool GameBoard::moveBlockByOneSpot(Block* block, Move move) {
    if (!block->isStopped() || block->getParentBlockSet()) return true;
    // A block that is to move loses its cleared mark, even if it then finds no room.
    unclearBlock(block);
    const Vec2 before = block->getGridPosition();
    (this->*move)(block);
    return block->getGridPosition() == before;
}

void GameBoard::moveBlock(Block* block, const Vec2& step) {
    const Vec2 cell = block->getGridPosition() + step;
    const int x = static_cast<int>(cell.x), y = static_cast<int>(cell.y);
    if (!blockInRange(x, y) || getBlockAt(x, y)) return;
    // The position changes between the two calls: the block leaves its old cell by the old
    // position and enters the new one by the new.
    deattachBlock(block);
    block->setGridPosition(cell);
    attachBlock(block);
    block->updatePosition();
}

// --- Blocks that aren't opaque ---

struct GameBoard::RingWalk {
    BlockList judged;  // those in state Inert go
    const Block* lastOpaque = nullptr;
    // Any start above 0 will do: at 0 the first cell would pass for the neighbour of an opaque
    // block.
    int sinceOpaque = 100;  // cells
};

void GameBoard::addNonOpaqueRingBlockToEvaluate(Block* block) {
    const Vec2 away = block->getGridPosition() - center_;
    // The block lies on the ring of its larger offset; the other offset just queues one ring more.
    // Offsets (4, -2) queue rings 2 and 1.
    addNonOpaqueRingSizeToEvaluate(static_cast<int>(away.x));
    addNonOpaqueRingSizeToEvaluate(static_cast<int>(away.y));
}

void GameBoard::addNonOpaqueRingSizeToEvaluate(int offset) {
    if (offset == 0 || offset == 1) return;  // the centre
    // The centre takes offsets 0 and 1, so the positive side is one farther out: 5 and -4 both
    // give ring 3.
    const int ring = offset > 0 ? offset - 2 : -offset - 1;
    if (holds(ringsToEvaluate_, ring)) return;
    ringsToEvaluate_.push_back(ring);
}

void GameBoard::evaluateNonOpaqueBlocks() {
    // The list is emptied before the work starts, so rings queued meanwhile wait for the next
    // call.
    for (int ring : std::exchange(ringsToEvaluate_, {})) {
        RingWalk walk;
        RingBlocksIterator cells(this, ring);
        // Once round either way, and one cell more: the first one may have an opaque neighbour behind it.
        for (int i = 0; i <= cells.getLength(); ++i) {
            Block* block = cells.next();
            evaluateNonOpaqueBlock(walk, block, cells.getCurrentPos());
        }
        cells.reset(true);
        // The second walk must not take over the distance at which the first one ended.
        walk.sinceOpaque = 100;
        for (int i = 0; i <= cells.getLength(); ++i) {
            Block* block = cells.prev();
            evaluateNonOpaqueBlock(walk, block, cells.getCurrentPos());
        }
        // Removal waits for both walks, since the second may save what the first gave up. In the
        // ring a, O, b, c with O opaque, the first walk makes a and c Inert; on the way back a
        // follows O and is stopped, so only c goes.
        for (Block* block : walk.judged) {
            if (block->getState() == BlockState::Inert) removeNonOpaqueBlock(block);
        }
    }
}

void GameBoard::evaluateNonOpaqueBlock(RingWalk& walk, Block* block, const Vec2& cell) {
    // Every cell counts, empty ones too. An opaque block sets 0, so just the cell after it gets 1.
    const bool besideOpaque = ++walk.sinceOpaque == 1;
    if (!block) {
        if (!besideOpaque) return;
        // lastOpaque is set here, because the count can only reach 1 after an opaque block has
        // been met.
        block = createBlock(static_cast<int>(cell.x), static_cast<int>(cell.y), walk.lastOpaque->getColor(), true);
        if (!block) return;
        block->setOpaque(false);
        walk.judged.push_back(block);
    } else if (block->isOpaque()) {
        walk.sinceOpaque = 0;
        walk.lastOpaque = block;
    } else if (std::find(walk.judged.begin(), walk.judged.end(), block) != walk.judged.end()) {
        // Seen before in this pair of walks: a block can be saved now, but no longer made Inert.
        if (besideOpaque) block->stop();
    } else {
        if (!besideOpaque) block->setState(BlockState::Inert);
        walk.judged.push_back(block);
    }
}

void GameBoard::removeNonOpaqueBlock(Block* block) {
    Assertion::make(!block->isOpaque());
    removeBlock(block);
}

void GameBoard::resetNonOpaqueBlocks() {
    // The copy keeps the loop valid and the blocks alive while removeBlock() changes blocks_.
    const engine::RefVector<Block> all = blocks_;
    for (const auto& block : all) {
        if (block->isOpaque()) continue;
        // Queued while the block still has its place, so that the next evaluateNonOpaqueBlocks()
        // can grow new ones beside the opaque blocks.
        addNonOpaqueRingBlockToEvaluate(block);
        removeBlock(block);
    }
}

}  // namespace quorvel
