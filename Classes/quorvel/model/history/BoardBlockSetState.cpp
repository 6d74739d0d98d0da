/*
 * Keeps the player's set as it was: its parameters, block ids and cells. Restoring works on the
 * live list and counts on newly picked up blocks being at its end, so it cuts off the tail and
 * puts the rest back in place. getMoveTo compares two such records to tell the move between them.
 */
#include "quorvel/model/history/BoardBlockSetState.h"

#include "muvex/utils/Assertion.h"
#include "quorvel/model/Running.h"
#include "quorvel/model/board/MainGameBoard.h"

#include <algorithm>

namespace quorvel {

void BoardBlockSetState::set(BlockSet* set) {
    set_ = set;
    parameters_ = set->getParameters();
    ids_ = idsOf(set->getBlocks());
    cells_ = cellsOf(set->getBlocks());
}

bool BoardBlockSetState::isChanged() const {
    return running::blockSet() != set_ || set_->getParameters() != parameters_ || idsOf(set_->getBlocks()) != ids_ ||
           cellsOf(set_->getBlocks()) != cells_;
}

void BoardBlockSetState::restore() {
    set_->setParameters(parameters_);
    BlockList& blocks = set_->getBlocks();
    if (muvex::Assertion::make(blocks.size() >= ids_.size())) blocks.resize(ids_.size());
    // After the cut the list is no longer than ids_, so i is valid there and in cells_.
    for (std::size_t i = 0; i < blocks.size(); ++i) {
        muvex::Assertion::make(blocks[i]->getId() == ids_[i]);
        blocks[i]->setGridPosition(cells_[i]);
        blocks[i]->updatePosition();
    }
}

bool BoardBlockSetState::compare(const BoardState* other) const {
    const auto* record = dynamic_cast<const BoardBlockSetState*>(other);
    // Of the parameters only the direction counts here, while isChanged looks at them all.
    return record && set_ == record->set_ && parameters_.direction == record->parameters_.direction &&
           ids_ == record->ids_ && cells_ == record->cells_;
}

// A set that picks something up beside it stays where it is. Then the new blocks tell which way it went.
BlockSolver::AdvancedByAction BoardBlockSetState::getMoveTo(const BoardBlockSetState* later) const {
    using Action = BlockSolver::AdvancedByAction;
    const BlockDirection direction = parameters_.direction;
    if (direction == BlockDirection::NONE) return Action::None;
    // The offset of the first cell, seen from the set's own direction: (0, -2) is a drop down, (1,
    // 0) a move to the right, and (1, 1) still counts as sideways.
    const engine::Vec2 way = BoardMath::rotateFrom(direction, later->cells_[0] - cells_[0]);
    if (std::abs(way.y) > std::abs(way.x)) return way.y < 0 ? Action::DropDown : Action::DropUp;
    if (way.x != 0) return way.x > 0 ? Action::MoveRight : Action::MoveLeft;

    const int turn = BoardMath::getTurnDelta(direction, later->parameters_.direction);
    if (turn == 1 || turn == -1) return turn == 1 ? Action::MoveRight : Action::MoveLeft;
    if (later->cells_.size() == cells_.size()) return Action::None;

    const engine::Vec2 right = BoardMath::rotateTo(direction, {1, 0});
    // New blocks follow the old ones. With right as (1, 0) and an old cell at (4, 2), a new one at
    // (5, 2) leads back to (4, 2), so the set went right.
    for (std::size_t i = cells_.size(); i < later->cells_.size(); ++i) {
        if (std::count(cells_.begin(), cells_.end(), later->cells_[i] - right)) return Action::MoveRight;
    }
    return Action::MoveLeft;
}

}  // namespace quorvel
