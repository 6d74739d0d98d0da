#pragma once

#include "quorvel/model/board/block/Block.h"
#include "quorvel/model/history/BoardState.h"

namespace quorvel {

// One block: all about it, and whether it lay in its cell.
class BoardBlockState : public BoardState {
public:
    void set(Block* block);
    bool isChanged() const override { return false; }
    void restore() override;
    bool compare(const BoardState*) const override { return true; }

private:
    engine::RefPtr<Block> block_;
    BlockData data_;
    bool placed_ = false;
};

}  // namespace quorvel
