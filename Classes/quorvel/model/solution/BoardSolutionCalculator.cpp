#include "quorvel/model/solution/BoardSolutionCalculator.h"

#include "engine/base/Log.h"
#include "muvex/model/core/loop/MainGameLoop.h"
#include "muvex/model/state/GameplaySession.h"
#include "muvex/utils/Assertion.h"
#include "quorvel/Play.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/model/modes/GameMode.h"
#include "quorvel/model/solution/BoardSolutionContext.h"

#include <algorithm>

namespace quorvel {

namespace {

constexpr int STEPS_A_FRAME = 400;  // half a millisecond

}  // namespace

BoardSolutionCalculator::BoardSolutionCalculator() = default;
BoardSolutionCalculator::~BoardSolutionCalculator() = default;

// --- Who wants to know ---

void BoardSolutionCalculator::registerSolutionMonitor(SolutionPrecision precision, engine::Ref* owner,
                                                      const SolutionCallback& callback, RegistrationPolicy policy,
                                                      bool deferWhileRunning) {
    muvex::Assertion::make(
        std::none_of(monitors_.begin(), monitors_.end(), [&](auto& monitor) { return monitor.owner == owner; }));
    monitors_.push_back({precision, owner, callback, policy, false, deferWhileRunning && begun_});
}

void BoardSolutionCalculator::unregisterSolutionMonitor(engine::Ref* owner) {
    for (auto* list : {&monitors_, &answering_}) {
        std::erase_if(*list, [&](auto& monitor) { return monitor.owner == owner; });
    }
}

void BoardSolutionCalculator::monitor(engine::Ref* owner, float period) {
    if (stopped_) return;
    period_ = std::max(period_, period);
    for (Monitor& monitor : monitors_) {
        if (monitor.owner != owner) continue;
        monitor.requested = true;
        // An answer has to begin where the set is now.
        if (begun_ && !monitor.deferred && !startedFrom_.equals(play::blockSet())) begun_ = false;
        setRunning(true);
    }
}

void BoardSolutionCalculator::setGameModeIndex(int stage) {
    if (std::exchange(stage_, stage) != stage) begun_ = false;
}

void BoardSolutionCalculator::stop() {
    stopped_ = true;
    running_ = begun_ = false;
    monitors_.clear();
    answering_.clear();
    context_.reset();
}

// --- Searching ---

void BoardSolutionCalculator::setRunning(bool running) {
    running_ = running && !stopped_;
    if (!running_) {
        begun_ = false;
        pause_ = period_;
        if (context_) context_->putBackOnBoard();
        return;
    }
    if (std::exchange(inLoop_, true)) return;
    const auto everyFrame = [this](float dt) {
        if (autoUpdate_) update(dt);
    };
    muvex::GameplaySession::getInstance()->getLoop()->addUpdatable(this, everyFrame, [this] { return !stopped_; });
}

void BoardSolutionCalculator::update(float dt) {
    if (!running_) {
        pause_ -= dt;
        running_ = period_ > 0 && pause_ <= 0;
    }
    const MainGameBoard* board = play::board();
    if (!running_ || !board || !board->isBoardEnabled()) return;
    if (begun_ && hasSetChanged()) begun_ = false;
    if (!begun_ && !begin()) return;

    const bool first = isFirstEnough();
    const bool more = context_->search(stepMode_ ? 1 : STEPS_A_FRAME, first ? 1 : SIZE_MAX);
    if (!more || (first && !context_->getSolutions().empty())) return finish();
    if (stepMode_) context_->showOnBoard();
}

// It has picked something up, or there is a new one: the search is about a shape that is no more.
bool BoardSolutionCalculator::hasSetChanged() const {
    const BlockSet* set = play::blockSet();
    return set != startedFrom_.getBlockSet() || set->getBlocks().size() != startedFrom_.getPositions().size();
}

bool BoardSolutionCalculator::begin() {
    GameMode* mode = play::mode();
    BlockSet* set = play::blockSet();
    if (!set || set->isStopped() || set->isFalling() || !set->getBoard()->blocksInRange(set)) return false;

    using Goal = BoardSolutionContext::Goal;
    context_.reset();  // the board has room for one
    const auto spawnType = mode->getSpawnType();
    const Goal goal = spawnType == GameMode::SpawnType::OneByOne          ? Goal::OneBlock
                      : spawnType == GameMode::SpawnType::BlankCollective ? Goal::AllShapes
                                                                          : Goal::Shape;
    context_ = context_.adopt(new BoardSolutionContext(set->getBoard(), goal));
    if (movesLeft_) context_->setMoveConstraint(std::max(1, movesLeft_()));
    context_->addBlockSet(set, mode->getShapePointsForBlockSet(set));
    if (goal == Goal::AllShapes) {
        const BlockSetFactory* factory = play::board()->getBlockSetFactory();
        for (BlockSet* next = factory->getAfter(set); next; next = factory->getAfter(next)) {
            context_->addBlockSet(next, mode->getShapePointsForBlockSet(next));
        }
    }
    startedFrom_.set(set);
    begun_ = true;
    return true;
}

bool BoardSolutionCalculator::isFirstEnough() const {
    return std::none_of(monitors_.begin(), monitors_.end(), [](const Monitor& monitor) {
        return monitor.requested && !monitor.deferred && monitor.precision >= SolutionPrecision::Best;
    });
}

void BoardSolutionCalculator::forceSolutionNow() {
    if (stopped_ || (!begun_ && !begin())) return;
    context_->searchAll();
    finish();
}

engine::RefPtr<BoardSolutionSummary> BoardSolutionCalculator::findFirstNow() {
    if (stopped_ || !begin()) return nullptr;
    begun_ = false;  // those who wait get a search of their own
    context_->search(INT_MAX, 1);
    return context_->getSolutions().empty() ? nullptr : context_->getSolutions()[0];
}

engine::RefPtr<BoardSolutionSummary> BoardSolutionCalculator::findBestByHandNow() {
    if (stopped_ || !begin()) return nullptr;
    begun_ = false;
    context_->setByHand(true);
    context_->searchAll();
    return context_->getSolutions().empty() ? nullptr : context_->getSortedSolutionSummaries()[0];
}

void BoardSolutionCalculator::finish() {
    if (stepMode_)
        engine::log("Solution search complete. Solutions # %d", static_cast<int>(context_->getSolutions().size()));
    setRunning(false);
    fireAll();
}

void BoardSolutionCalculator::answer(std::optional<SolutionPrecision> precision) {
    if (!context_) return;
    const engine::RefPtr<BoardSolutionCalculator> alive(this);
    const engine::RefVector<BoardSolutionSummary> found = context_->getSolutions();
    for (Monitor& monitor : monitors_) {
        if (monitor.deferred) {
            // It waited for this search to end, and is next.
            if (begun_) continue;
            monitor.deferred = false;
            monitor.requested = running_ = true;
        } else if (monitor.requested && monitor.precision == precision.value_or(monitor.precision)) {
            answering_.push_back(monitor);
            monitor.requested = monitor.policy == RegistrationPolicy::Repeating;
        }
    }
    std::erase_if(monitors_, [&](const Monitor& monitor) {
        return monitor.policy == RegistrationPolicy::Once &&
               std::any_of(answering_.begin(), answering_.end(),
                           [&](auto& other) { return other.owner == monitor.owner; });
    });

    // An answer may end the level, and with it all this, or begin another search.
    std::vector<BoardSolutionSummary*> solutions(found.begin(), found.end());
    while (!answering_.empty()) {
        const Monitor monitor = answering_.front();
        answering_.erase(answering_.begin());
        monitor.callback(solutions);
    }
}

}  // namespace quorvel
