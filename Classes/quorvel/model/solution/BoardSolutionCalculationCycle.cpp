/*
 * Runs the search for solutions in slices, one per update, and starts it again when the board no
 * longer fits it. Two flags steer it: running_ says that an answer is wanted, traversing_ that a
 * search exists, so a run can outlive several searches. Each update first makes the search fit the
 * board, then advances it, and ends the run when nothing is left to try. Solutions and the end of
 * a run are passed to the calculator, which may cancel the search in return.
 */
#include "quorvel/model/solution/BoardSolutionCalculationCycle.h"

#include "quorvel/model/Running.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/model/modes/StageRules.h"
#include "quorvel/model/solution/BoardSolutionCalculator.h"
#include "quorvel/model/solution/BoardSolutionContext.h"

namespace quorvel {

namespace {

constexpr int STEPS_A_FRAME = 40;

}  // namespace

BoardSolutionCalculationCycle::BoardSolutionCalculationCycle(BoardSolutionCalculator* calculator)
    : calculator_(calculator) {}

BoardSolutionCalculationCycle::~BoardSolutionCalculationCycle() = default;

void BoardSolutionCalculationCycle::resetFields() {
    unreferenceCalculator();
    context_.reset();
    // The flags are cleared directly, not through setRunning, so no end of the run is reported.
    running_ = traversing_ = cancelled_ = false;
}

void BoardSolutionCalculationCycle::setRunning(bool running) {
    // A repeated call does nothing, so each run reports its end once. The flag has changed before
    // the calculator hears of it, which lets an answer start the next run.
    if (std::exchange(running_, running) == running) return;
    if (running) {
        cancelled_ = exhausted_ = false;
        return;
    }
    // This comes before the report: the calculator leaves deferred monitors waiting for as long as
    // a search is under way.
    terminateSolutionTraversal();
    // An answer may end the level, and with it the calculator.
    const engine::RefPtr<BoardSolutionCalculationCycle> alive(this);
    if (calculator_) calculator_->onCycleEnded();
}

void BoardSolutionCalculationCycle::update(float) {
    const MainGameBoard* board = running::board();
    if (!running_ || !calculator_ || !board || !board->isBoardEnabled()) return;
    if (!keepUpWithBoard()) return;
    if (!calculateNextMoves(calculator_->isStepMode() ? 1 : STEPS_A_FRAME)) setRunning(false);
}

bool BoardSolutionCalculationCycle::keepUpWithBoard() {
    if (traversing_ && isOutdated()) terminateSolutionTraversal();
    return traversing_ || initSolutionTraversal();
}

// The set has picked something up, or there is a new one: the search is about a shape that is no more.
bool BoardSolutionCalculationCycle::isOutdated() const {
    const BlockSet* set = running::blockSet();
    // The order matters: without a current set the third test already answers, before the set is
    // used for its size.
    return !calculator_ || stage_ != calculator_->getGameModeIndex() || set != startedFrom_.getBlockSet() ||
           set->getBlocks().size() != startedFrom_.getPositions().size();
}

bool BoardSolutionCalculationCycle::hasSetMoved() const { return !startedFrom_.equals(running::blockSet()); }

BoardSolutionContext* BoardSolutionCalculationCycle::createContext() {
    GameMode* mode = running::mode();
    BlockSet* set = running::blockSet();
    if (!calculator_ || !set || set->isStopped() || set->isFalling() || !set->getBoard()->blocksInRange(set))
        return nullptr;

    terminateSolutionTraversal();  // the board has room for one
    const auto goal = StageRules::goalOf(mode->getSpawnType());
    context_ = context_.adopt(new BoardSolutionContext(set->getBoard(), goal));
    context_->setMoveConstraint(calculator_->getMoveLimit());
    context_->initSolutionBlockSet(set, mode->getShapePointsForBlockSet(set));
    if (goal == BoardSolutionContext::Goal::AllShapes) {
        const BlockSetFactory* factory = running::board()->getBlockSetFactory();
        // The sets still to come are added in the order in which the factory hands them out,
        // behind the current one.
        for (BlockSet* next = factory->getAfter(set); next; next = factory->getAfter(next)) {
            context_->initSolutionBlockSet(next, mode->getShapePointsForBlockSet(next));
        }
    }
    context_->init();
    return context_;
}

bool BoardSolutionCalculationCycle::initSolutionTraversal(bool upwards) {
    if (!createContext()) return false;
    context_->setByHand(true);
    context_->setUpwards(upwards);
    context_->addSolutionListener(this);
    startedFrom_.set(running::blockSet());
    stage_ = calculator_->getGameModeIndex();
    traversing_ = true;
    return true;
}

bool BoardSolutionCalculationCycle::calculateNextMoves(int steps) {
    if (!running_ || !traversing_) return false;
    const bool show = calculator_ && calculator_->isStepMode();
    // A solution found inside advance() can lead back to cancel(), so the flag is checked before
    // each step.
    while (steps-- > 0 && !cancelled_ && context_->advance(show)) {
    }
    exhausted_ = !context_->getCurrentTracker();
    if (cancelled_) return false;
    if (!exhausted_ || !context_->getSolutions().empty() || context_->isUpwards()) return !exhausted_;
    // The first pass found nothing, so a second one starts with drops upwards. If it can't start,
    // traversing_ stays false and the next keepUpWithBoard() tries again, from the first pass.
    exhausted_ = traversing_ = false;
    initSolutionTraversal(true);
    return true;
}

void BoardSolutionCalculationCycle::terminateSolutionTraversal() {
    traversing_ = false;
    if (context_) context_->terminate();
}

void BoardSolutionCalculationCycle::debugMakeNextMove() {
    if (context_) context_->debugMakeNextMove();
}

void BoardSolutionCalculationCycle::onSolutionCreated(BoardSolutionSummary* solution) {
    if (calculator_) calculator_->onSolutionComplete(solution);
}

}  // namespace quorvel
