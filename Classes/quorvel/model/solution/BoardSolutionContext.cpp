#include "quorvel/model/solution/BoardSolutionContext.h"

#include "engine/base/Log.h"
#include "muvex/model/core/vars/AtomicRef.h"
#include "quorvel/model/board/GameBoard.h"
#include "quorvel/model/solution/BlankCumulativeBoardSolutionTracker.h"
#include "quorvel/model/solution/IterativeBoardSolutionTracker.h"

#include <algorithm>

namespace quorvel {

namespace {

// The board is in search mode for as long as one of these lives.
class Searching {
public:
    explicit Searching(GameBoard* board) : board_(board) { board->pushMode(GameBoard::Mode::Searching); }
    ~Searching() { board_->popMode(); }

private:
    GameBoard* board_;
};

// Spreads small numbers over all bits, so that sums of them hardly ever meet.
std::uint64_t scatter(std::uint64_t n) {
    n += 0x9E3779B97F4A7C15;
    n = (n ^ (n >> 30)) * 0xBF58476D1CE4E5B9;
    n = (n ^ (n >> 27)) * 0x94D049BB133111EB;
    return n ^ (n >> 31);
}

}  // namespace

BoardSolutionContext::BoardSolutionContext(GameBoard* board, Goal goal) : board_(board), goal_(goal) {
    for (int x = 0; x < board->getWidth(); ++x) {
        for (int y = 0; y < board->getHeight(); ++y) {
            const Block* block = board->getBlockAt(x, y);
            if (!block || !block->isStopped() || block->isCenter() || block->isFixedForSearch()) continue;
            looseBlocks_.pushBack(muvex::autoreleased(new BoardSolutionBlock(block)));
        }
    }
    const Searching searching(board);
    for (const auto& block : looseBlocks_) board->attachBlock(block);
}

BoardSolutionContext::~BoardSolutionContext() {
    putBackOnBoard();
    const Searching searching(board_);
    while (depth_ > 0) levels_[--depth_].tracker->end();
    for (const auto& set : sets_) set->goToStart();
    for (const auto& block : looseBlocks_) board_->deattachBlock(block);
    board_->clearGridFlag();
}

void BoardSolutionContext::addBlockSet(const BlockSet* set, const Points& target) {
    sets_.pushBack(muvex::autoreleased(new BoardSolutionBlockSet(this, set, target)));
    if (sets_.size() > 1) return;
    const Searching searching(board_);
    if (sets_[0]->comeIn()) beginTracker(sets_[0], 0, 0, BlockSolver::AdvancedByAction::None);
}

BoardSolutionBlockSet* BoardSolutionContext::getBlockSetAfter(const BoardSolutionBlockSet* set) const {
    for (std::size_t i = 0; i + 1 < sets_.size(); ++i) {
        if (sets_[i] == set) return sets_[i + 1];
    }
    return nullptr;
}

bool BoardSolutionContext::search(int steps, std::size_t solutions) {
    const Searching searching(board_);
    while (depth_ > 0 && steps-- > 0 && solutions_.size() < solutions) advance();
    return depth_ > 0;
}

void BoardSolutionContext::showOnBoard() {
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
    if (const BoardSolutionTracker* current = getCurrentTracker()) return current->createSubtracker();
    if (goal_ == Goal::OneBlock) return std::make_unique<IterativeBoardSolutionTracker>(this);
    if (goal_ == Goal::Shape) return std::make_unique<CumulativeBoardSolutionTracker>(this);
    return std::make_unique<BlankCumulativeBoardSolutionTracker>(this);
}

void BoardSolutionContext::advance() {
    ++steps_;
    if (!levels_[depth_ - 1].tracker->advance()) endTracker();
}

bool BoardSolutionContext::beginTracker(BoardSolutionBlockSet* set, int moves, int drops,
                                        BlockSolver::AdvancedByAction action) {
    const std::uint64_t board = getFingerprint(set);
    const auto deadEnd = deadEnds_.find(board);
    if (deadEnd != deadEnds_.end() && deadEnd->second <= moves + drops) return false;

    if (levels_.size() == depth_) levels_.push_back({createTracker()});
    Level& level = levels_[depth_++];
    level.board = board;
    level.moves = moves + drops;
    level.solutions = solutions_.size();
    level.tracker->begin(set, moves, drops, action, depth_ > 1 ? levels_[depth_ - 2].tracker.get() : nullptr);
    return true;
}

void BoardSolutionContext::endTracker() {
    const Level& level = levels_[--depth_];
    level.tracker->end();
    if (solutions_.size() == level.solutions) deadEnds_[level.board] = level.moves;
    if (depth_ > 0) levels_[depth_ - 1].tracker->restoreTrackerState();
}

std::vector<BoardSolutionSummary*> BoardSolutionContext::getSortedSolutionSummaries() const {
    std::vector<BoardSolutionSummary*> sorted(solutions_.begin(), solutions_.end());
    std::stable_sort(sorted.begin(), sorted.end(),
                     [](const auto* a, const auto* b) { return a->getTotal() < b->getTotal(); });
    return sorted;
}

std::uint64_t BoardSolutionContext::getFingerprint(const BoardSolutionBlockSet* set) const {
    const auto order = std::find(sets_.begin(), sets_.end(), set) - sets_.begin();
    std::uint64_t sum = scatter(static_cast<std::uint64_t>(order * 8 + static_cast<int>(set->getDirection()) + 1));
    for (const Block* block : set->getBlocks()) {
        sum += scatter(static_cast<std::uint64_t>(1000 + block->getColumn() * board_->getHeight() + block->getRow()));
    }
    for (std::size_t i = 0; i < looseBlocks_.size(); ++i) {
        if (looseBlocks_[i]->isStopped()) sum += scatter(1000000 + i);
    }
    return sum;
}

}  // namespace quorvel
