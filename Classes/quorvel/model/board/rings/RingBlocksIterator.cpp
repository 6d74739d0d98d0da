/*
 * Turns an index into a cell on a square ring round the board's centre and looks up the block
 * there. The index wraps round without end, while a separate step count tells when one round is
 * over.
 */
#include "quorvel/model/board/rings/RingBlocksIterator.h"

#include "muvex/utils/Assertion.h"
#include "quorvel/model/board/GameBoard.h"

namespace quorvel {

using engine::Vec2;

RingBlocksIterator::RingBlocksIterator(GameBoard* board, int ring) : board_(board) { reset(ring); }

void RingBlocksIterator::reset(int ring) {
    ring_ = ring;
    // Four sides of 2 * ring + 3 steps: 12 cells for ring 0, 20 for ring 1.
    length_ = 8 * ring + 12;
    reset(false);
}

void RingBlocksIterator::reset(bool fromEnd) {
    index_ = 0;
    steps_ = fromEnd ? length_ : 0;
}

Vec2 RingBlocksIterator::cellAt(int index) const {
    const int side = 2 * ring_ + 3;  // steps from one corner to the next
    // With the centre cell at (10, 10), ring 0 runs from (9, 9) to (12, 12); index 4 is on side 1,
    // one step along, hence (12, 10).
    const Vec2 low = board_->getCenterCell() - Vec2(1, 1) * static_cast<float>(1 + ring_);
    const Vec2 high = low + Vec2(1, 1) * static_cast<float>(side);
    const float along = static_cast<float>(index % side);
    switch (index / side) {
        case 0:
            return {low.x + along, low.y};
        case 1:
            return {high.x, low.y + along};
        case 2:
            return {high.x - along, high.y};
        default:
            return {low.x, high.y - along};
    }
}

Block* RingBlocksIterator::next() {
    cell_ = cellAt(index_);
    index_ = getIndexAfter(index_);
    ++steps_;
    return getBlockInRange(static_cast<int>(cell_.x), static_cast<int>(cell_.y));
}

// Visits the cell before the one visited last. After next() has visited index 4 the index is 5;
// going back two and calling next() visits 3 and leaves 4. The step count drops by one in all.
Block* RingBlocksIterator::prev() {
    steps_ -= 2;
    index_ = getIndexBefore(getIndexBefore(index_));
    return next();
}

Vec2 RingBlocksIterator::getCurrentCorner() const {
    if (!muvex::Assertion::make(index_ % (2 * ring_ + 3) == 0)) return {0, 0};
    return cellAt(index_);
}

Block* RingBlocksIterator::getBlockInRange(int x, int y) const { return board_->getBlockInRange(x, y); }

}  // namespace quorvel
