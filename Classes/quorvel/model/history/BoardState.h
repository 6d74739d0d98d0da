#pragma once

#include "engine/base/Containers.h"
#include "quorvel/model/board/block/Block.h"
#include "quorvel/model/board/block/BlockSet.h"
#include "quorvel/model/solution/BlockSolver.h"

namespace quorvel {

// The playing board as it was between two moves: the player's set, the loose blocks and what has been counted.
class BoardState : public engine::Ref {
public:
    static BoardState* create();  // of the board as it is now; there must be a set on it

    bool isSetChanged() const;  // since then
    bool isChanged() const;     // that, or the loose blocks
    void restore();
    // The same to the player: his set is the same, and loose blocks lie in the same cells.
    bool equals(const BoardState* other) const;
    // How the set came from here to a later state; None when it hasn't moved.
    BlockSolver::AdvancedByAction getMoveTo(const BoardState* later) const;

private:
    struct Piece {
        engine::RefPtr<Block> block;
        BlockData data;
    };
    using Pieces = std::vector<Piece>;

    static Pieces copy(const BlockList& blocks);
    bool holds(const Block* block) const;

    engine::RefPtr<BlockSet> set_;
    BlockSetParameters parameters_;
    Pieces own_;    // of the set
    Pieces loose_;  // by id
    int moves_ = 0;
    int drops_ = 0;
    int blocksToCome_ = 0;
};

}  // namespace quorvel
