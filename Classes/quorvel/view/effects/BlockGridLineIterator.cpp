/*
 * After setLine(), hasNext() and next() must take turns: the first decides whether the end is
 * passed, the second looks up a cell and steps on.
 */
#include "quorvel/view/effects/BlockGridLineIterator.h"

#include "quorvel/model/Running.h"
#include "quorvel/model/board/MainGameBoard.h"

namespace quorvel {

void BlockGridLineIterator::setLine(const engine::Vec2& from, const engine::Vec2& to) {
    current_ = from;
    end_ = to;
    horizontal_ = from.y == to.y;
    done_ = !horizontal_ && from.x != to.x;
    step_ = (horizontal_ ? from.x < to.x : from.y < to.y) ? 1 : -1;
}

bool BlockGridLineIterator::hasNext() {
    if (done_) return false;
    // next() has already stepped on, so going from x 0 to 3 this holds at x 4.
    done_ = horizontal_ ? current_.x - step_ == end_.x : current_.y - step_ == end_.y;
    return !done_;
}

BlockGridCell* BlockGridLineIterator::next() {
    auto* board = running::board();
    auto* cell = !board ? nullptr : board->getBlockCellAt(current_);
    (horizontal_ ? current_.x : current_.y) += step_;
    return cell;
}

}  // namespace quorvel
