#include "quorvel/model/board/block/BlockGroup.h"

#include "quorvel/model/board/block/Block.h"

#include <algorithm>

namespace quorvel {

engine::Vec2 BlockGroup::generateCenterPoint() const {
    if (blocks_.empty()) return {};
    int left = blocks_[0]->getColumn(), right = left, bottom = blocks_[0]->getRow(), top = bottom;
    for (const Block* block : blocks_) {
        left = std::min(left, block->getColumn());
        right = std::max(right, block->getColumn());
        bottom = std::min(bottom, block->getRow());
        top = std::max(top, block->getRow());
    }
    return engine::Vec2(static_cast<float>(left + (right - left) / 2), static_cast<float>(bottom + (top - bottom) / 2));
}

}  // namespace quorvel
