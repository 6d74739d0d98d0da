/*
 * Takes a snapshot of the game and can put it back: the player's set with its blocks, the loose
 * blocks, the move and drop counts and the maximum spawn count. create reads all of it from the
 * running game; isChanged holds it against the present, and equals against another snapshot.
 * restore goes the other way in a fixed order: empty the cells, remove what is new, put back the
 * data of each block, and only then redraw the joints.
 */
#include "quorvel/model/history/BoardState.h"

#include "muvex/model/core/vars/AtomicRef.h"
#include "quorvel/Play.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/model/board/block/DisplayBlock.h"
#include "quorvel/model/modes/GameMode.h"
#include "quorvel/model/spawn/SpawnBlockManager.h"

#include <algorithm>
#include <cmath>
#include <map>

namespace quorvel {

using engine::Vec2;
using Action = BlockSolver::AdvancedByAction;

namespace {

BlockList looseBlocks() {
    // The result is a copy, so restore can go through it while blocks leave the board.
    const auto& loose = play::mode()->getSpawnedBlocks();
    return {loose.begin(), loose.end()};
}

// Joints are drawn anew: blocks may have come together or been torn apart.
void redraw(const BlockList& blocks) {
    for (Block* block : blocks) {
        if (auto* display = dynamic_cast<DisplayBlock*>(block)) display->redraw(false);
    }
    DisplayBlock::joinBlocks(blocks, blocks, false);
}

}  // namespace

BoardState* BoardState::create() {
    auto* state = muvex::autoreleased(new BoardState);
    const MainGameBoard* board = play::board();
    state->set_ = board->getCurrentBlockSet();
    state->parameters_ = state->set_->getParameters();
    state->own_ = copy(state->set_->getBlocks());
    state->loose_ = copy(looseBlocks());
    state->moves_ = board->getMoveCount();
    state->drops_ = board->getDropCount();
    state->blocksToCome_ = play::mode()->getSpawnBlockManager()->getMaxSpawnCount();
    return state;
}

BoardState::Pieces BoardState::copy(const BlockList& blocks) {
    Pieces pieces;
    for (Block* block : blocks) pieces.push_back({block, block->getData()});
    return pieces;
}

bool BoardState::isSetChanged() const {
    const BlockSet* set = play::blockSet();
    // The set's own blocks are compared by number here; isChanged then checks the loose ones one
    // by one and in order.
    return set != set_ || !(set->getParameters() == parameters_) || set->getBlocks().size() != own_.size();
}

bool BoardState::isChanged() const {
    const BlockList loose = looseBlocks();
    return isSetChanged() || !std::equal(loose.begin(), loose.end(), loose_.begin(), loose_.end(),
                                         [](const Block* block, const Piece& piece) { return block == piece.block; });
}

bool BoardState::equals(const BoardState* other) const {
    const auto sameBlock = [](const Piece& a, const Piece& b) {
        return a.block == b.block && a.data.position == b.data.position;
    };
    // Loose blocks match by cell alone, so another block in the same place counts as equal. The
    // set's own blocks must be the same ones.
    const auto sameCell = [](const Piece& a, const Piece& b) { return a.data.position == b.data.position; };
    return set_ == other->set_ && parameters_.direction == other->parameters_.direction &&
           std::equal(own_.begin(), own_.end(), other->own_.begin(), other->own_.end(), sameBlock) &&
           std::equal(loose_.begin(), loose_.end(), other->loose_.begin(), other->loose_.end(), sameCell);
}

// A set that picks something up beside it stays where it is. Then the new blocks tell which way it went.
Action BoardState::getMoveTo(const BoardState* later) const {
    const BlockDirection direction = parameters_.direction;
    if (direction == BlockDirection::NONE) return Action::None;
    // The first blocks are compared, seen from the older direction: (-1, 0) gives MoveLeft and (0,
    // 3) DropUp. Only an offset of (0, 0) goes on to the turn and the new blocks.
    const Vec2 way = BoardMath::rotateFrom(direction, later->own_[0].data.position - own_[0].data.position);
    if (std::abs(way.y) > std::abs(way.x)) return way.y < 0 ? Action::DropDown : Action::DropUp;
    if (way.x != 0) return way.x > 0 ? Action::MoveRight : Action::MoveLeft;

    const int turn = BoardMath::getTurnDelta(direction, later->parameters_.direction);
    if (turn == 1 || turn == -1) return turn == 1 ? Action::MoveRight : Action::MoveLeft;
    // Same place, no turn to either side and as many blocks as before: the set hasn't moved.
    if (later->own_.size() == own_.size()) return Action::None;

    const Vec2 right = BoardMath::rotateTo(direction, {1, 0});
    // Blocks from own_.size() on were picked up later. With right as (1, 0), a new one at (3, 1)
    // next to an old one at (2, 1) means MoveRight; if none lies like that, the set went left.
    for (std::size_t i = own_.size(); i < later->own_.size(); ++i) {
        for (const Piece& piece : own_) {
            if (later->own_[i].data.position == piece.data.position + right) return Action::MoveRight;
        }
    }
    return Action::MoveLeft;
}

bool BoardState::holds(const Block* block) const {
    const auto isIt = [block](const Piece& piece) { return piece.block == block; };
    return std::any_of(own_.begin(), own_.end(), isIt) || std::any_of(loose_.begin(), loose_.end(), isIt);
}

void BoardState::restore() {
    MainGameBoard* board = play::board();
    auto& loose = play::mode()->getSpawnedBlocks();

    // Everything leaves its cell, and what has come since leaves the board.
    BlockList present = looseBlocks();
    for (Block* block : present) {
        // Only a block that its cell really holds is detached; a cell with another block in it is
        // left alone.
        if (board->getBlockAt(block->getColumn(), block->getRow()) == block) board->deattachBlock(block);
    }
    const BlockSet* current = board->getCurrentBlockSet();
    // The blocks of the current set join the list only now, as they are checked for removal but
    // not detached.
    present.insert(present.end(), current->getBlocks().begin(), current->getBlocks().end());
    for (Block* block : present) {
        if (!holds(block)) board->removeBlock(block);
    }

    board->setCurrentBlockSet(set_);
    set_->setParameters(parameters_);
    // Both lists are emptied before they are filled again, or blocks that stayed would be in them
    // twice.
    set_->getBlocks().clear();
    loose.clear();
    // Each group is redrawn by itself, so blocks of different groups aren't joined just because
    // they touch.
    std::map<int, BlockList> shapes;  // by group tag
    const auto put = [](const Piece& piece) {
        // The data goes in first, so the calls after it work on a block that already has its old
        // values.
        piece.block->setData(piece.data);
        piece.block->setColor(piece.data.color, false);
        piece.block->updatePosition();
    };
    for (const Piece& piece : own_) {
        put(piece);
        set_->getBlocks().push_back(piece.block);
    }
    for (const Piece& piece : loose_) {
        put(piece);
        loose.pushBack(piece.block);
        // Only loose blocks are attached to cells; the set's own blocks above are not.
        board->attachBlock(piece.block);
        shapes[piece.data.groupTag].push_back(piece.block);
    }
    // Waits until each block has its place and data back, since joints run between blocks.
    redraw(set_->getBlocks());
    for (const auto& [tag, blocks] : shapes) redraw(blocks);

    board->setMoveCounts(moves_, drops_);
    play::mode()->getSpawnBlockManager()->setMaxSpawnCount(blocksToCome_);
}

}  // namespace quorvel
