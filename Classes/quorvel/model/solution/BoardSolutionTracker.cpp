#include "quorvel/model/solution/BoardSolutionTracker.h"

#include "muvex/model/core/vars/AtomicRef.h"
#include "quorvel/model/board/GameBoard.h"
#include "quorvel/model/solution/BoardSolutionContext.h"

#include <algorithm>
#include <iterator>

namespace quorvel {

namespace {

constexpr int MOST_MOVES = 200;  // with drops

using Action = BlockSolver::AdvancedByAction;
constexpr Action MOVES[] = {Action::MoveLeft, Action::MoveRight, Action::DropDown};

}  // namespace

BoardSolutionTracker::BoardSolutionTracker(BoardSolutionContext* context) : context_(context) {}

void BoardSolutionTracker::begin(BoardSolutionBlockSet* set, int moves, int drops, Action action,
                                 BoardSolutionTracker* before) {
    before_ = before;
    set_ = set;
    cells_.clear();
    ids_.clear();
    for (const Block* block : set->getBlocks()) {
        cells_.push_back(block->getGridPosition());
        ids_.push_back(block->getId());
    }
    places_.assign(1, {set->getParameters(), -1, moves, drops, action});
    current_ = 0;
    tried_ = 0;
    foundBoards_.clear();
    states_.clear();
    resume();
}

void BoardSolutionTracker::resume() {
    context_->getBoard()->clearGridFlag();
    for (const Place& place : places_) mark(place);
}

void BoardSolutionTracker::end() { goTo(places_[0]); }

bool BoardSolutionTracker::mark(const Place& place) {
    const engine::Vec2& pivot = place.set.pivot;
    return context_->getBoard()->setStaticGridFlag(static_cast<int>(pivot.x), static_cast<int>(pivot.y),
                                                   place.set.direction);
}

void BoardSolutionTracker::goTo(const Place& place) {
    BlockList& blocks = set_->getBlocks();
    while (blocks.size() > cells_.size()) {
        static_cast<BoardSolutionBlock*>(blocks.back())->goHome(context_->getBoard());
        blocks.pop_back();
    }
    const engine::Vec2 by = place.set.pivot - places_[0].set.pivot;
    for (std::size_t i = 0; i < blocks.size(); ++i) blocks[i]->setGridPosition(cells_[i] + by);
    set_->setParameters(place.set);
}

bool BoardSolutionTracker::advance() {
    const Place& place = places_[static_cast<std::size_t>(current_)];
    if (place.moves + place.drops < MOST_MOVES) {
        while (tried_ < static_cast<int>(std::size(MOVES))) {
            if (tryMove(MOVES[tried_++])) return true;
        }
    }
    tried_ = 0;
    return ++current_ < static_cast<int>(places_.size());
}

// True when another tracker has taken over.
bool BoardSolutionTracker::tryMove(Action action) {
    const Place from = places_[static_cast<std::size_t>(current_)];
    goTo(from);

    Fit fit = Fit::InPart;
    const bool drop = action == Action::DropDown;
    const bool left = action == Action::MoveLeft;
    const bool moved = drop ? fall(fit) : left ? set_->moveLeft(true) : set_->moveRight(true);
    if (!moved) return false;

    const int moves = from.moves + !drop, drops = from.drops + drop;
    if (!context_->isWithinLimit(moves + drops)) return false;
    if (set_->getBlocks().size() > cells_.size()) {
        if (drop) return pickedUp(fit, moves, drops, action);
        return pickedUp(compare(), moves, drops, left ? Action::MoveLeftPickUp : Action::MoveRightPickUp);
    }
    if (set_->isStopped()) return false;
    if (!drop && set_->getDirection() != from.set.direction) {
        action = left ? Action::MoveLeftTurn : Action::MoveRightTurn;
    }
    const Place place{set_->getParameters(), current_, moves, drops, action};
    if (mark(place)) places_.push_back(place);
    return false;
}

// The shape is looked at whenever it grows, as in play: a drop ends in the middle when the shape is complete or wrong.
bool BoardSolutionTracker::fall(Fit& fit) {
    bool moved = false;
    std::size_t size = cells_.size();
    set_->beginFall();
    while (set_->isFalling() && set_->moveDown(true)) {
        moved = true;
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

bool BoardSolutionTracker::pickedUp(Fit fit, int moves, int drops, Action action) {
    if (fit == Fit::Wrong) {
        context_->addMistake();
        return false;
    }
    const std::uint64_t board = context_->getFingerprint(set_);
    if (std::find(foundBoards_.begin(), foundBoards_.end(), board) != foundBoards_.end()) return false;
    foundBoards_.push_back(board);

    BoardSolutionBlockSet* next = fit == Fit::Complete ? context_->getBlockSetAfter(set_) : set_;
    if (!next || context_->isOneBlockEnough()) {
        record(moves, drops, action);
        return false;
    }
    return !next->isStopped() && context_->beginTracker(next, moves, drops, action);
}

// --- The way there ---

void BoardSolutionTracker::record(int moves, int drops, Action action) {
    auto* last = muvex::autoreleased(new ExtendedBlockSetState);
    last->set(set_);
    last->moves = moves;
    last->drops = drops;
    last->action = action;
    last->previous = getState(current_);
    auto* summary = muvex::autoreleased(new BoardSolutionSummary);
    summary->moves = moves;
    summary->drops = drops;
    summary->addPrevious(last);
    context_->addSolution(summary);
}

// Made when a solution leads through it, and then used by all others that do.
ExtendedBlockSetState* BoardSolutionTracker::getState(int index) {
    if (states_.size() < places_.size()) states_.resize(places_.size());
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
    } else if (before_) {
        state->previous = before_->getState(before_->current_);
    }
    return state;
}

}  // namespace quorvel
