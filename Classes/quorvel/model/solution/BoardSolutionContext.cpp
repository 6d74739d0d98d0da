/*
 * Runs a search in small steps over a stack of trackers that grows by one when a pick-up leads on.
 * beginTracker prepares the tracker for the next level, advance lets the current one try moves,
 * and once that is done its parent goes on. levels_ holds what was known when each tracker at work
 * began, so that a level which ends without a new solution can be remembered as a dead end.
 * initSolutionBlockSet has to come before init, and terminate undoes what init and the trackers
 * did to the board.
 */
#include "quorvel/model/solution/BoardSolutionContext.h"

#include "engine/base/Log.h"
#include "muvex/model/core/vars/AtomicRef.h"
#include "muvex/utils/Assertion.h"
#include "quorvel/model/board/GameBoard.h"
#include "quorvel/model/solution/BlankCumulativeBoardSolutionTracker.h"
#include "quorvel/model/solution/IterativeBoardSolutionTracker.h"

#include <algorithm>

namespace quorvel {

namespace {

// The board is in search mode for as long as one of these lives.
class Searching {
public:
    // Scopes can nest: advance may end the search and so reach terminate, which pushes the mode a
    // second time.
    explicit Searching(GameBoard* board) : board_(board) { board->pushMode(GameBoard::Mode::Searching); }
    ~Searching() { board_->popMode(); }

private:
    GameBoard* board_;
};

}  // namespace

BoardSolutionContext::BoardSolutionContext(GameBoard* board, Goal goal) : board_(board), goal_(goal) {}

BoardSolutionContext::~BoardSolutionContext() { terminate(); }

void BoardSolutionContext::initSolutionBlockSet(const BlockSet* set, const Points& target) {
    sets_.pushBack(muvex::autoreleased(new BoardSolutionBlockSet(this, set, target)));
}

void BoardSolutionContext::init() {
    // trackers_ stays filled after terminate, so a context that has begun a search can't be
    // started again.
    if (!muvex::Assertion::make(!onBoard_ && trackers_.empty() && !sets_.empty())) return;
    for (int x = 0; x < board_->getWidth(); ++x) {
        for (int y = 0; y < board_->getHeight(); ++y) {
            const Block* block = board_->getBlockAt(x, y);
            if (!block || !block->isStopped() || block->isCenter() || block->isFixedForSearch()) continue;
            // TrackedShape knows a loose block by its index in this list, so the order must not
            // change during the search.
            looseBlocks_.pushBack(muvex::autoreleased(new BoardSolutionBlock(block)));
        }
    }
    const Searching searching(board_);
    for (const auto& block : looseBlocks_) board_->attachBlock(block);
    // Set before the first tracker begins, as terminate does nothing without it.
    onBoard_ = true;
    if (sets_[0]->comeIn()) setCurrentTracker(beginTracker(sets_[0], 0, 0, BlockSolver::AdvancedByAction::None));
}

void BoardSolutionContext::terminate() {
    // After the first call the flag is down, so the destructor's call does nothing more.
    if (!std::exchange(onBoard_, false)) return;
    putBackOnBoard();
    const Searching searching(board_);
    // From the deepest tracker outwards: each puts back what was picked up since it began, and the
    // outermost has the last word on where its set stands.
    for (; current_; current_ = current_->getParentTracker()) current_->end();
    for (const auto& set : sets_) set->goToStart();
    for (const auto& block : looseBlocks_) board_->deattachBlock(block);
    board_->clearGridFlag();
}

BoardSolutionBlockSet* BoardSolutionContext::getBlockSetAfter(const BoardSolutionBlockSet* set) const {
    for (std::size_t i = 0; i + 1 < sets_.size(); ++i) {
        if (sets_[i] == set) return sets_[i + 1];
    }
    return nullptr;
}

bool BoardSolutionContext::search(int steps, std::size_t solutions) {
    // Solutions are counted between steps, so a step can overshoot: with 2 of 3 found, one that
    // finds two more leaves 4.
    while (steps-- > 0 && solutions_.size() < solutions && advance(false)) {
    }
    return current_ != nullptr;
}

void BoardSolutionContext::showOnBoard() {
    // Otherwise the cells of the last show would be saved as those where the blocks belong.
    putBackOnBoard();
    const auto show = [this](const Block* copy) {
        Block* block = board_->getBlockById(copy->getId());
        if (!block) return engine::log("Block not found with specified id");
        if (block->getGridPosition() == copy->getGridPosition()) return;
        shown_.emplace_back(block, block->getGridPosition());
        block->setGridPosition(copy->getGridPosition());
        block->updatePosition();
    };
    // What a set has picked up is among its blocks; all other loose ones lie where they were.
    for (const auto& set : sets_) {
        for (const Block* copy : set->getBlocks()) show(copy);
    }
}

void BoardSolutionContext::putBackOnBoard() {
    for (; !shown_.empty(); shown_.pop_back()) {
        const auto& [block, cell] = shown_.back();
        block->setGridPosition(cell);
        block->updatePosition();
    }
}

void BoardSolutionContext::addSolution(BoardSolutionSummary* summary) {
    solutions_.pushBack(summary);
    for (BoardSolutionListener* listener : listeners_) listener->onSolutionCreated(summary);
}

std::unique_ptr<BoardSolutionTracker> BoardSolutionContext::createTracker() {
    // The goal decides only about the first tracker; deeper ones take after the current one.
    if (current_) return current_->createSubtracker();
    if (goal_ == Goal::OneBlock) return std::make_unique<IterativeBoardSolutionTracker>(this);
    if (goal_ == Goal::Shape) return std::make_unique<CumulativeBoardSolutionTracker>(this);
    return std::make_unique<BlankCumulativeBoardSolutionTracker>(this);
}

bool BoardSolutionContext::advance(bool show) {
    if (!current_) return false;
    ++steps_;
    const Searching searching(board_);
    // current_ stays the old tracker during this call, so that beginTracker can make it the parent
    // of the new one.
    BoardSolutionTracker* next = current_->advance();
    // A tracker that is done has begun no other in this step, so the last level is its own.
    if (current_->isDone()) noteEndOfTracker();
    if (next != current_) setCurrentTracker(next);
    if (show && current_) showOnBoard();
    return true;
}

void BoardSolutionContext::setCurrentTracker(BoardSolutionTracker* tracker) {
    if (!tracker) return terminate();
    if (current_ && !current_->isDone()) current_->storeTrackerState();
    current_ = tracker;
    current_->restoreTrackerState();
}

BoardSolutionTracker* BoardSolutionContext::beginTracker(BoardSolutionBlockSet* set, int moves, int drops,
                                                         BlockSolver::AdvancedByAction action) {
    const TrackedShape shape(*this, set);
    const auto deadEnd = deadEnds_.find(shape.fingerprint);
    // A dead end counts only for ways that are no shorter: if 5 moves led to it, the same board is
    // skipped after 7 but tried again after 4, when the limit leaves more moves.
    if (deadEnd != deadEnds_.end() && deadEnd->second <= moves + drops) return nullptr;

    if (trackers_.size() == levels_.size()) registerTracker(createTracker());
    // The number of levels is the depth. A tracker left there by an earlier branch is used again,
    // and init resets it.
    BoardSolutionTracker* tracker = trackers_[levels_.size()].get();
    levels_.push_back({shape, moves + drops, solutions_.size()});
    tracker->setParentTracker(current_);
    tracker->init(set, moves, drops, action);
    return tracker;
}

void BoardSolutionContext::noteEndOfTracker() {
    const Level& level = levels_.back();
    if (solutions_.size() == level.solutions) deadEnds_[level.shape.fingerprint] = level.moves;
    levels_.pop_back();
}

std::vector<BoardSolutionSummary*> BoardSolutionContext::getSortedSolutionSummaries() const {
    std::vector<BoardSolutionSummary*> sorted(solutions_.begin(), solutions_.end());
    // Solutions of equal length stay in the order in which they were found.
    std::stable_sort(sorted.begin(), sorted.end(),
                     [](const auto* a, const auto* b) { return a->getTotal() < b->getTotal(); });
    return sorted;
}

}  // namespace quorvel
