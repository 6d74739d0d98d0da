#pragma once

#include "engine/base/Ref.h"
#include "quorvel/model/board/BoardTypes.h"

namespace quorvel {

// Some blocks of a board, in order.
class BlockGroup : public engine::Ref {
public:
    const BlockList& getBlocks() const { return blocks_; }
    BlockList& getBlocks() { return blocks_; }

    engine::Vec2 generateCenterPoint() const;                             // the middle cell of their box
    void getMinAndMax(const engine::Vec2&, const engine::Vec2&) const {}  // BoardMath::getBox has them

protected:
    BlockList blocks_;
};

}  // namespace quorvel
