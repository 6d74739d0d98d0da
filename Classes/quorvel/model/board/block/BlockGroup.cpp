/*
 * Works out the middle cell, which BlockSet uses as its pivot.
 */
#include "quorvel/model/board/block/BlockGroup.h"

#include "quorvel/model/board/BoardMath.h"

#include <algorithm>

namespace quorvel {

engine::Vec2 BlockGroup::generateCenterPoint() const {
    if (blocks_.empty()) return {};
    const engine::Rect box = BoardMath::getBox(blocks_);
    // Halves round down: a box width of 3 gives an offset of 1.
    return box.origin + cellAt(static_cast<int>(box.size.width) / 2, static_cast<int>(box.size.height) / 2);
}

}  // namespace quorvel
