/*
 * Searches breadth-first from where a set stands. places_ is the queue and also the record of the
 * way, as each place has the index of the one before it. tryMove makes one move on the board and
 * queues the new place, or hands a pick-up to pickedUp, which leads to a solution, another tracker
 * or nothing. Marks on the board keep a place from being queued twice. For a solution, getState
 * follows the indexes back, through the parents too, and builds the states.
 */
#include "quorvel/model/solution/BoardSolutionTracker.h"

#include "muvex/model/core/vars/AtomicRef.h"
#include "quorvel/model/board/GameBoard.h"
#include "quorvel/model/modes/GameBoardManager.h"
#include "quorvel/model/solution/BoardSolutionContext.h"

#include <algorithm>
#include <iterator>

namespace quorvel {

namespace {

constexpr int MOST_MOVES = 200;  // with drops

using Action = BlockSolver::AdvancedByAction;
constexpr Action MOVES[] = {Action::MoveLeft, Action::MoveRight, Action::DropDown, Action::DropUp};

}  // namespace

BoardSolutionTracker::BoardSolutionTracker(BoardSolutionContext* context) : context_(context) {}

void BoardSolutionTracker::init(BoardSolutionBlockSet* set, int moves, int drops, Action action) {
    set_ = set;
    cells_.clear();
    ids_.clear();
    for (const Block* block : set->getBlocks()) {
        cells_.push_back(block->getGridPosition());
        ids_.push_back(block->getId());
    }
    // Place 0 leaves the queue at once and is the first whose moves are tried.
    setCurrentState(createFirstBlockSetState(moves, drops, action));
    done_ = false;
    shapes_.clear();
    // Only noted here, as the board may still bear the marks of the parent. restoreTrackerState
    // sets it when this tracker takes over.
    staticMarks_.assign(
        1, {static_cast<int>(set->getPivot().x), static_cast<int>(set->getPivot().y), set->getDirection()});
    dynamicMarks_.clear();
}

int BoardSolutionTracker::createFirstBlockSetState(int moves, int drops, Action action) {
    places_.assign(1, {set_->getParameters(), -1, moves, drops, action});
    states_.clear();
    dequeued_ = 0;
    return dequeueState();
}

void BoardSolutionTracker::queueState(int previous, int moves, int drops, Action action) {
    const Place& from = places_[static_cast<std::size_t>(previous)];
    // Complete before push_back, which can move the places and leave the reference above dangling.
    const Place place{set_->getParameters(), previous, from.moves + moves, from.drops + drops, action};
    if (context_->isWithinLimit(place.moves + place.drops)) places_.push_back(place);
}

void BoardSolutionTracker::setCurrentState(int place) {
    current_ = place;
    tried_ = 0;
}

// Clearing is enough, because the two lists hold the marks for restoreTrackerState to set again.
void BoardSolutionTracker::storeTrackerState() { context_->getBoard()->clearGridFlag(); }

void BoardSolutionTracker::restoreTrackerState() {
    GameBoard* board = context_->getBoard();
    board->clearGridFlag();
    for (const Mark& mark : staticMarks_) board->setStaticGridFlag(mark.x, mark.y, mark.direction);
    for (const Mark& mark : dynamicMarks_) board->setDynamicGridFlag(mark.x, mark.y, mark.direction);
}

void BoardSolutionTracker::end() { goTo(places_[0]); }

bool BoardSolutionTracker::markStaticGrid(const engine::Vec2& cell, BlockDirection direction) {
    const Mark mark{static_cast<int>(cell.x), static_cast<int>(cell.y), direction};
    if (!context_->getBoard()->setStaticGridFlag(mark.x, mark.y, direction)) return false;
    staticMarks_.push_back(mark);
    return true;
}

bool BoardSolutionTracker::markDynamicGrid(const engine::Vec2& cell, BlockDirection direction) {
    const Mark mark{static_cast<int>(cell.x), static_cast<int>(cell.y), direction};
    if (!context_->getBoard()->setDynamicGridFlag(mark.x, mark.y, direction)) return false;
    dynamicMarks_.push_back(mark);
    return true;
}

bool BoardSolutionTracker::canMarkStaticGrid(const engine::Vec2& cell, BlockDirection direction) const {
    return !context_->getBoard()->getStaticGridFlag(static_cast<int>(cell.x), static_cast<int>(cell.y), direction);
}

bool BoardSolutionTracker::matchesShapeAtDir(BlockDirection direction) const {
    auto* neighbourhood = engine::autoreleased(new GameBoardManager);
    neighbourhood->init(context_->getBoard());
    BlockList blocks;
    neighbourhood->getSurroundingBlocksAtDirection(blocks, set_, direction, false);
    Block::ClearFlag(blocks);
    return set_->getTarget().fit(blocks);
}

void BoardSolutionTracker::restoreDynamicBlockState() {
    BlockList& blocks = set_->getBlocks();
    // cells_ has one entry for each block that the set began with. With 3 cells and 5 blocks, the
    // last two were picked up since and go home.
    while (blocks.size() > cells_.size()) {
        static_cast<BoardSolutionBlock*>(blocks.back())->goHome(context_->getBoard());
        blocks.pop_back();
    }
}

void BoardSolutionTracker::goTo(const Place& place) {
    // Has to come first, so that the loop below finds a cell for each block.
    restoreDynamicBlockState();
    const BlockList& blocks = set_->getBlocks();
    const engine::Vec2 by = place.set.pivot - places_[0].set.pivot;
    // A place keeps no cells, only the pivot: when that went from (3, 7) to (5, 7), each block is
    // put (2, 0) from its first cell.
    for (std::size_t i = 0; i < blocks.size(); ++i) blocks[i]->setGridPosition(cells_[i] + by);
    set_->setParameters(place.set);
}

BoardSolutionTracker* BoardSolutionTracker::advance() {
    const Place& place = places_[static_cast<std::size_t>(current_)];
    if (place.moves + place.drops < MOST_MOVES) {
        // tried_ outlasts the call. After MoveLeft has handed over to another tracker, the next
        // call goes on here with MoveRight.
        while (tried_ < static_cast<int>(std::size(MOVES))) {
            if (BoardSolutionTracker* other = tryMove(MOVES[tried_++])) return other;
        }
    } else {
        onTooLong();
    }
    // Each move adds one to the total, so places with fewer moves come up before those with more.
    if (dequeued_ < static_cast<int>(places_.size())) {
        setCurrentState(dequeueState());
        return this;
    }
    // The parent gets the set back as it was at the handover, before its own next move.
    end();
    done_ = true;
    return parent_;
}

bool BoardSolutionTracker::mayDrop() {
    // The sides matter only when playing by hand on a board with wall bounce; in other cases every
    // drop is allowed.
    if (!context_->isByHand() || !context_->getBoard()->isWallBounceEnabled()) return true;
    return !set_->isGrayBeside(BlockDirection::LEFT) && !set_->isGrayBeside(BlockDirection::RIGHT);
}

// Returns the tracker that takes over, if any.
BoardSolutionTracker* BoardSolutionTracker::tryMove(Action action) {
    if (action == Action::DropUp && !context_->isUpwards()) return nullptr;
    // A copy, because queueState can move the places.
    const Place from = places_[static_cast<std::size_t>(current_)];
    // Undoes the move tried before, together with its pick-ups.
    goTo(from);

    Fit fit = Fit::InPart;
    const bool drop = BlockSolver::isDrop(action);
    if (drop && !mayDrop()) return nullptr;
    // A second drop down from the same pivot and direction is skipped. Drops up leave no such
    // mark.
    if (action == Action::DropDown && !markDynamicGrid(from.set.pivot, from.set.direction)) return nullptr;
    const bool left = action == Action::MoveLeft;
    const bool moved = drop ? fall(action, fit) : left ? set_->moveLeft(true) : set_->moveRight(true);
    if (!moved) return nullptr;

    // From 3 moves and 1 drop, a side move makes 4 and 1, a drop 3 and 2.
    const int moves = from.moves + !drop, drops = from.drops + drop;
    // Stands before the look at pick-ups, so that one beyond the limit counts neither as a
    // solution nor as a mistake.
    if (!context_->isWithinLimit(moves + drops)) return nullptr;
    if (set_->getBlocks().size() > cells_.size()) {
        if (drop) return pickedUp(fit, moves, drops, action);
        return pickedUp(compare(), moves, drops, left ? Action::MoveLeftPickUp : Action::MoveRightPickUp);
    }
    if (set_->isStopped()) return nullptr;
    if (!drop && set_->getDirection() != from.set.direction) {
        action = left ? Action::MoveLeftTurn : Action::MoveRightTurn;
    }
    // The first way to a pivot and direction is also a shortest one from the start of this
    // tracker, so later arrivals aren't queued.
    if (markStaticGrid(set_->getPivot(), set_->getDirection())) queueState(current_, !drop, drop, action);
    return nullptr;
}

// The shape is looked at whenever it grows, as in play: a drop ends in the middle when the shape is complete or wrong.
bool BoardSolutionTracker::fall(Action drop, Fit& fit) {
    const BlockDirection way = drop == Action::DropUp ? BlockDirection::UP : BlockDirection::DOWN;
    bool moved = false;
    std::size_t size = cells_.size();
    set_->beginFall();
    while (set_->isFalling() && set_->moveFall(way, true)) {
        moved = true;
        // Steps that pick up nothing need no comparison, and fit keeps its last value.
        if (set_->getBlocks().size() == size) continue;
        size = set_->getBlocks().size();
        fit = compare();
        if (fit != Fit::InPart) set_->endFall();
    }
    return moved;
}

BoardSolutionTracker::Fit BoardSolutionTracker::compare() {
    if (!set_->getTarget().fit(set_->getBlocks())) return Fit::Wrong;
    return set_->isComplete() ? Fit::Complete : Fit::InPart;
}

BoardSolutionTracker* BoardSolutionTracker::pickedUp(Fit fit, int moves, int drops, Action action) {
    if (fit == Fit::Wrong) {
        // The wrong blocks stay with the set until the next goTo puts them back.
        context_->addMistake();
        return nullptr;
    }
    return markShapeTracker() ? solutionsCheckpoint(moves, drops, action) : nullptr;
}

bool BoardSolutionTracker::markShapeTracker() {
    const TrackedShape shape(*context_, set_);
    // Only compares with pick-ups of this tracker since init; those came earlier, with no more
    // moves. Across trackers, the context's dead ends do this.
    if (holds(shapes_, shape)) return false;
    shapes_.push_back(shape);
    return true;
}

BoardSolutionTracker* BoardSolutionTracker::solutionsCheckpoint(int moves, int drops, Action action) {
    if (!set_->isComplete()) return goOnWith(set_, moves, drops, action);
    record(moves, drops, action);
    // Null keeps this tracker at work, so other ways to the shape are still found.
    return nullptr;
}

BoardSolutionTracker* BoardSolutionTracker::goOnWith(BoardSolutionBlockSet* set, int moves, int drops, Action action) {
    return set->isStopped() ? nullptr : context_->beginTracker(set, moves, drops, action);
}

// --- The way there ---

void BoardSolutionTracker::record(int moves, int drops, Action action) {
    auto* summary = muvex::autoreleased(new BoardSolutionSummary);
    summary->moves = moves;
    summary->drops = drops;
    // The set must still stand as the finished shape, since the last state is taken from it
    // directly.
    summary->setDebugState(createLastState(moves, drops, action));
    context_->addSolution(summary);
}

ExtendedBlockSetState* BoardSolutionTracker::createLastState(int moves, int drops, Action action) {
    auto* last = muvex::autoreleased(new ExtendedBlockSetState);
    last->set(set_);
    last->moves = moves;
    last->drops = drops;
    last->action = action;
    last->previous = getState(current_);
    return last;
}

// Made when a solution leads through it, and then used by all others that do.
ExtendedBlockSetState* BoardSolutionTracker::getState(int index) {
    if (states_.size() < places_.size()) states_.resize(places_.size());
    // This reference holds during the recursion below: there is room for all places already, and
    // none is added meanwhile.
    auto& state = states_[static_cast<std::size_t>(index)];
    if (state) return state;

    const Place& place = places_[static_cast<std::size_t>(index)];
    Points cells = cells_;
    for (engine::Vec2& cell : cells) cell += place.set.pivot - places_[0].set.pivot;
    state = state.adopt(new ExtendedBlockSetState);
    state->set(set_, place.set, std::move(cells), ids_);
    state->moves = place.moves;
    state->drops = place.drops;
    state->action = place.action;
    if (index > 0) {
        state->previous = getState(place.previous);
    } else if (parent_ && parent_->set_ == set_) {
        // The parent still has as its current place the one where the pick-up began. The pick-up
        // itself is the action of place 0 here.
        state->previous = parent_->getState(parent_->current_);
    } else if (parent_) {
        // The move was made by the set before, which still stands there as its shape.
        state->previous = parent_->createLastState(place.moves, place.drops, place.action);
        state->action = Action::None;
    }
    return state;
}

}  // namespace quorvel
