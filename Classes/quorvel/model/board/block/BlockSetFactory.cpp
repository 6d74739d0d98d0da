/*
 * Hands out a level's block sets one by one by moving an index along a list that only grows, so
 * that a set already given out can still be looked up, and so can its successor.
 */
#include "quorvel/model/board/block/BlockSetFactory.h"

namespace quorvel {

void BlockSetFactory::push(const Points& shape, int placement, BlockColor color) {
    push(BlockSet::create(board_, shape, placement, color));
}

BlockSet* BlockSetFactory::shift() { return next_ < sets_.size() ? sets_[next_++] : nullptr; }

int BlockSetFactory::getBlockSetIndex(const BlockSet* set) const {
    for (std::size_t i = 0; i < sets_.size(); ++i) {
        if (sets_[i] == set) return static_cast<int>(i);
    }
    return -1;
}

BlockSet* BlockSetFactory::getAfter(const BlockSet* set) const {
    const int index = getBlockSetIndex(set);
    return index >= 0 && index + 1 < static_cast<int>(sets_.size()) ? sets_[index + 1] : nullptr;
}

}  // namespace quorvel
