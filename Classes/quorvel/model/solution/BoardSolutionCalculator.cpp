/*
 * Collects requests for solutions, lets a cycle search for them and hands the results to the
 * callbacks. A monitor is registered first and then asks through monitor(), which starts the
 * cycle; the game loop drives it from there. Each solution found may cancel the search if nobody
 * wants more, and the end of the cycle leads to the answers. With a period set, a new run begins
 * by itself after the pause. After stop() nothing runs or answers again.
 */
#include "quorvel/model/solution/BoardSolutionCalculator.h"

#include "engine/base/Log.h"
#include "muvex/model/core/loop/MainGameLoop.h"
#include "muvex/model/state/GameplaySession.h"
#include "muvex/utils/Assertion.h"
#include "quorvel/model/solution/BoardSolutionCalculationCycle.h"
#include "quorvel/model/solution/BoardSolutionContext.h"

#include <algorithm>

namespace quorvel {

BoardSolutionCalculator::BoardSolutionCalculator()
    : cycle_(engine::RefPtr<BoardSolutionCalculationCycle>::adopt(new BoardSolutionCalculationCycle(this))) {}

BoardSolutionCalculator::~BoardSolutionCalculator() { cycle_->unreferenceCalculator(); }

// --- Who wants to know ---

void BoardSolutionCalculator::registerSolutionMonitor(SolutionPrecision precision, engine::Ref* owner,
                                                      const SolutionCallback& callback, RegistrationPolicy policy,
                                                      bool deferWhileRunning) {
    muvex::Assertion::make(
        std::none_of(monitors_.begin(), monitors_.end(), [&](auto& monitor) { return monitor.owner == owner; }));
    monitors_.push_back({precision, owner, callback, policy, false, deferWhileRunning && cycle_->isTraversing()});
}

void BoardSolutionCalculator::unregisterSolutionMonitor(engine::Ref* owner) {
    // Both lists matter: a callback may unregister an owner whose own answer is still queued.
    for (auto* list : {&monitors_, &answering_}) {
        std::erase_if(*list, [&](auto& monitor) { return monitor.owner == owner; });
    }
}

void BoardSolutionCalculator::monitor(engine::Ref* owner, float period) {
    if (stopped_) return;
    // The period only grows: after a request with 5 seconds, one with 0 leaves it at 5.
    period_ = std::max(period_, period);
    for (auto& monitor : monitors_) {
        if (monitor.owner != owner) continue;
        monitor.requested = true;
        // An answer has to begin where the set is now.
        if (cycle_->isTraversing() && !monitor.deferred && cycle_->hasSetMoved()) cycle_->terminateSolutionTraversal();
        setRunning(true);
    }
}

void BoardSolutionCalculator::stop() {
    stopped_ = true;
    monitors_.clear();
    answering_.clear();
    cycle_->resetFields();
}

// --- Searching ---

void BoardSolutionCalculator::setRunning(bool running) {
    if (stopped_) return;
    cycle_->setRunning(running);
    // The game loop is joined on the first run only; later runs use the same entry.
    if (!running || std::exchange(inLoop_, true)) return;
    const auto everyFrame = [this](float dt) {
        if (autoUpdate_) update(dt);
    };
    muvex::GameplaySession::getInstance()->getLoop()->addUpdatable(this, everyFrame, [this] { return !stopped_; });
}

void BoardSolutionCalculator::update(float dt) {
    // The pause counts down only between runs. With a period of 2 and frames of 0.5 seconds, the
    // fourth frame starts the next search.
    if (cycle_->isDone() && period_ > 0 && (pause_ -= dt) <= 0) onLeastRunLoopPeriodTick(dt);
    cycle_->update(dt);
}

void BoardSolutionCalculator::manualUpdate() { cycle_->update(0); }

void BoardSolutionCalculator::onLeastRunLoopPeriodTick(float) { setRunning(true); }

// Since 0 means no limit, a player without moves left is given a limit of 1 instead of an endless
// one.
int BoardSolutionCalculator::getMoveLimit() const { return movesLeft_ ? std::max(1, movesLeft_()) : 0; }

void BoardSolutionCalculator::forceSolutionNow() {
    if (stopped_ || !cycle_->keepUpWithBoard()) return;
    // calculateNextMoves() does nothing unless the cycle runs, and ending the run below is what
    // hands out the answers. The loop is needed because a first pass without solutions returns
    // true once it has turned to the upward one.
    cycle_->setRunning(true);
    while (cycle_->calculateNextMoves(INT_MAX)) {
    }
    cycle_->setRunning(false);
}

engine::RefPtr<BoardSolutionSummary> BoardSolutionCalculator::findFirstNow() {
    // createContext() replaces the cycle's own search, so a cycle that is running begins anew with
    // its next update. No listener is added here, hence the monitors aren't told of what is found.
    BoardSolutionContext* context = stopped_ ? nullptr : cycle_->createContext();
    if (!context) return nullptr;
    context->search(INT_MAX, 1);
    return context->getSolutions().empty() ? nullptr : context->getSolutions()[0];
}

engine::RefPtr<BoardSolutionSummary> BoardSolutionCalculator::findBestNow() {
    BoardSolutionContext* context = stopped_ ? nullptr : cycle_->createContext();
    if (!context) return nullptr;
    context->setByHand(true);
    context->searchAll();
    return context->getSolutions().empty() ? nullptr : context->getSortedSolutionSummaries()[0];
}

// --- Answering ---

void BoardSolutionCalculator::onSolutionComplete(BoardSolutionSummary*) {
    const auto wantsMore = [](const SolutionListenerWrapper& monitor) {
        return monitor.requested && !monitor.deferred && monitor.precision >= SolutionPrecision::Best;
    };
    // One open request for Best or All keeps the search going. Deferred monitors don't count, as
    // their answer comes from the next search.
    if (std::none_of(monitors_.begin(), monitors_.end(), wantsMore)) cycle_->cancel();
}

void BoardSolutionCalculator::onCycleEnded() {
    refreshLeastRunLoopPeriod();
    if (const BoardSolutionContext* context = cycle_->getContext())
        engine::log("Solution search complete. Solutions # %zu", context->getSolutions().size());
    // A search that was broken off tells nobody: it would pass for a board without a solution.
    if (!cycle_->isExhausted() && !cycle_->isCancelled()) return;
    fireAll();
}

void BoardSolutionCalculator::answer(std::optional<SolutionPrecision> precision) {
    if (!cycle_->getContext()) return;
    const engine::RefPtr<BoardSolutionCalculator> alive(this);
    // The copy keeps the summaries alive if a callback starts a search that replaces the context.
    const engine::RefVector<BoardSolutionSummary> found = cycle_->getContext()->getSolutions();
    for (auto& monitor : monitors_) {
        if (monitor.deferred) {
            // It waited for this search to end, and is next.
            if (cycle_->isTraversing()) continue;
            monitor.deferred = false;
            monitor.requested = true;
            // By the end of a cycle running_ is already false, so this starts a fresh run for the
            // deferred monitor.
            setRunning(true);
        } else if (monitor.requested && monitor.precision == precision.value_or(monitor.precision)) {
            // Answers are queued first and called later, so callbacks can register or unregister
            // without disturbing this loop over monitors_.
            answering_.push_back(monitor);
            monitor.requested = monitor.policy == RegistrationPolicy::Repeating;
        }
    }
    // Monitors for one answer go before their callbacks are called, so an owner can register again
    // from inside its own.
    std::erase_if(monitors_, [&](const auto& monitor) {
        return monitor.policy == RegistrationPolicy::Once &&
               std::any_of(answering_.begin(), answering_.end(),
                           [&](auto& other) { return other.owner == monitor.owner; });
    });

    // An answer may end the level, and with it all this, or begin another search.
    std::vector<BoardSolutionSummary*> solutions(found.begin(), found.end());
    while (!answering_.empty()) {
        const auto monitor = answering_.front();
        // Taken off the queue before the call, since the callback may change the queue. If it
        // calls stop(), the queue is empty and the loop ends.
        answering_.erase(answering_.begin());
        monitor.callback(solutions);
    }
}

}  // namespace quorvel
