#pragma once

#include "quorvel/model/board/block/Block.h"
#include "quorvel/model/board/block/BlockSet.h"
#include "quorvel/model/history/BoardState.h"

namespace quorvel {

// Which blocks the player's set is made of, wherever they are.
class BoardBlockSetBlocksState : public BoardState {
public:
    void set(const BlockSet* set) { ids_ = idsOf(set->getBlocks()); }
    bool isChanged() const override;
    void restore() override;
    bool compare(const BoardState* other) const override;
    const std::vector<int>& getIds() const { return ids_; }

private:
    std::vector<int> ids_;
};

}  // namespace quorvel
