#pragma once

#include "quorvel/model/board/block/Block.h"
#include "quorvel/model/history/BoardState.h"

namespace quorvel {

// A loose block that appeared later. Restoring takes it off the board, to come again.
class RemoveIterativeBoardBlockState : public BoardState {
public:
    void set(const Block* block) { id_ = block->getId(); }
    bool isChanged() const override { return false; }
    void restore() override;
    bool compare(const BoardState*) const override { return true; }

private:
    int id_ = -1;
};

}  // namespace quorvel
