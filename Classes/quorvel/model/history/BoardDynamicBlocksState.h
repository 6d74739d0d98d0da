#pragma once

#include "quorvel/model/board/block/Block.h"
#include "quorvel/model/history/BoardState.h"

namespace quorvel {

// Which blocks lie loose on the board, and where.
class BoardDynamicBlocksState : public BoardState {
public:
    void set(const engine::RefVector<Block>& blocks);
    bool isChanged() const override;
    void restore() override;
    bool compare(const BoardState* other) const override;
    static bool compare(const BoardDynamicBlocksState* a, const BoardDynamicBlocksState* b) { return a->compare(b); }
    bool holds(const Block* block) const { return blocks_.contains(block); }

private:
    engine::RefVector<Block> blocks_;
    Points cells_;  // the blocks move on once they are picked up
};

}  // namespace quorvel
