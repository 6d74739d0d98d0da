#pragma once

#include "engine/base/Containers.h"
#include "quorvel/model/board/block/Block.h"
#include "quorvel/model/board/block/BlockSet.h"
#include "quorvel/model/modes/ShapeMatcher.h"

namespace quorvel {

class BoardSolutionContext;

// A copy of a block for the search to move about: known by the same id, never seen.
class BoardSolutionBlock : public Block {
public:
    explicit BoardSolutionBlock(const Block* original);

    void goHome(GameBoard* board);  // out of the set that has picked it up

private:
    engine::Vec2 home_;  // where the original lies
};

// A copy of a block set, with the shape that it has to become.
class BoardSolutionBlockSet : public BlockSet {
public:
    BoardSolutionBlockSet(BoardSolutionContext* context, const BlockSet* original, const Points& target);

    const ShapeMatcher& getTarget() const { return target_; }
    bool isComplete() const { return static_cast<int>(blocks_.size()) == target_.getSize(); }

    void goToStart();  // with the blocks that it had there
    bool comeIn();     // from there, unless that is on the board already; false when it can't

    void getConnectedBlocks(Block* block, BlockList& connected) override;

private:
    BoardSolutionContext* context_;
    ShapeMatcher target_;
    engine::RefVector<Block> own_;
    Points startCells_;
    BlockSetParameters start_;
};

}  // namespace quorvel
