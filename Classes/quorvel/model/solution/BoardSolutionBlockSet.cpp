/*
 * Copies blocks and block sets so that a search can move them about, and puts them back where they
 * began. A set remembers its own blocks, their cells and its parameters from construction;
 * goToStart restores all three, and comeIn does so before it enters the board. goHome returns a
 * single block to its original cell and attaches it to the board again.
 */
#include "quorvel/model/solution/BoardSolutionBlockSet.h"

#include "quorvel/model/board/GameBoard.h"
#include "quorvel/model/solution/BoardSolutionContext.h"

#include <algorithm>

namespace quorvel {

BoardSolutionBlock::BoardSolutionBlock(const Block* original)
    : Block(original->getColor(), original->getId()), home_(original->getGridPosition()) {
    data_ = original->getData();
    // The copied data brings the original's parent along; the copy has none until a set takes it.
    data_.parent = nullptr;
}

void BoardSolutionBlock::goHome(GameBoard* board) {
    setGridPosition(home_);
    setParentBlockSet(nullptr);
    stop();
    board->attachBlock(this);
}

BoardSolutionBlockSet::BoardSolutionBlockSet(BoardSolutionContext* context, const BlockSet* original,
                                             const Points& target)
    : BlockSet(original->getBoard()), context_(context), target_(target), start_(original->getParameters()) {
    for (const Block* block : original->getBlocks()) {
        own_.pushBack(muvex::autoreleased(new BoardSolutionBlock(block)));
        startCells_.push_back(block->getGridPosition());
    }
    blocks_.reserve(std::max(startCells_.size(), target.size()));
    goToStart();
}

void BoardSolutionBlockSet::goToStart() {
    setParameters(start_);
    blocks_.assign(own_.begin(), own_.end());
    for (std::size_t i = 0; i < blocks_.size(); ++i) {
        blocks_[i]->setGridPosition(startCells_[i]);
        blocks_[i]->setParentBlockSet(this);
    }
}

bool BoardSolutionBlockSet::comeIn() {
    goToStart();
    return start_.fallSteps > 0 || enter();
}

void BoardSolutionBlockSet::getConnectedBlocks(Block* block, BlockList& connected) {
    auto add = [&](Block* next) {
        if (!holds(connected, next)) connected.push_back(next);
    };
    if (block->getGroupTag() <= 0) return add(block);
    // A grouped block brings along the loose blocks with its tag, but only those that lie still.
    for (const auto& loose : context_->getLooseBlocks()) {
        if (loose->isStopped() && loose->getGroupTag() == block->getGroupTag()) add(loose);
    }
}

}  // namespace quorvel
