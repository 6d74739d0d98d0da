/*
 * Walks round a square inside the board's edge and translates between the walk's coordinates,
 * which start at 0, and board cells, which lie `inset` further on. reset() must come first, as it
 * creates the walk that the other methods use.
 */
#include "quorvel/model/board/block/SpawnBlocksIterator.h"

#include <cmath>

namespace quorvel {

using engine::Vec2;

void SpawnBlocksIterator::reset(const engine::Size& boardSize, int inset, int depth) {
    inset_ = inset;
    depth_ = depth;
    // Steps between corners, one less than the cells: width 20 and inset 3 give 13, for cells 3 to
    // 16. Height is not looked at.
    const float side = std::trunc(boardSize.width - 2.0f * static_cast<float>(inset)) - 1;
    walk_ = engine::autoreleased(new muvex::RectShapeTranversal(engine::Size(side, side), Vec2(0, 0), false));
}

void SpawnBlocksIterator::advance(float cells) { walk_->advance(cells); }

Vec2 SpawnBlocksIterator::getPosition() const { return walk_->getPosition() + Vec2(1, 1) * static_cast<float>(inset_); }

Vec2 SpawnBlocksIterator::getAdvanceNormal() const { return walk_->getNextDirectionNormal(); }

Vec2 SpawnBlocksIterator::getOffsetPosition(float inwards) const {
    // Rounded to whole cells: depth 8, inset 3 and 0.4 inwards give 2.
    return getPosition() + getAdvanceNormal() * std::round(static_cast<float>(depth_ - inset_) * inwards);
}

int SpawnBlocksIterator::getClosestSide(const Vec2& cell) const {
    return walk_->getClosestSide(cell - Vec2(1, 1) * static_cast<float>(inset_));
}

}  // namespace quorvel
