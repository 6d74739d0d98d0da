#pragma once

#include "engine/base/Containers.h"
#include "quorvel/model/board/block/BlockSet.h"

namespace quorvel {

// The block sets of a level in the order in which the player gets them. Those already given out stay listed.
class BlockSetFactory : public engine::Ref {
public:
    explicit BlockSetFactory(GameBoard* board) : board_(board) {}

    void push(BlockSet* set) { sets_.pushBack(set); }
    // Makes one. Its blocks belong to the board from now on, but aren't shown yet.
    void push(const Points& shape, int placement, BlockColor color);
    BlockSet* shift();  // the next one; null after the last

    BlockSet* getAfter(const BlockSet* set) const;    // null for the last one and for strangers
    int getBlockSetIndex(const BlockSet* set) const;  // −1 for strangers
    void resetFields() { next_ = 0; }                 // begins anew with the first

private:
    GameBoard* board_;  // it keeps this
    engine::RefVector<BlockSet> sets_;
    std::size_t next_ = 0;
};

}  // namespace quorvel
