/*
 * Keeps the stock of hints, the single timer that adds to it, and the one hint that may be
 * running. Changes to the stock after loading go through setAvailability, which stores the count,
 * restarts the timer and tells the listeners. The timer ends in giveBack, which adds a hint with
 * no new wait, so nothing more comes by itself until a hint is used. activeHint_ is the lock for a
 * running hint: whoever swaps it for null first settles whether the hint is spent or returned, and
 * later callbacks find null and do nothing.
 */
#include "quorvel/controller/hints/HintManager.h"

#include "engine/base/Log.h"
#include "engine/frame/Current.h"
#include "engine/frame/Scheduler.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/model/events/EventScheduler.h"
#include "muvex/utils/TimerUtils.h"
#include "muvex/utils/analyticshelper.h"
#include "muvex/utils/persistencehelper.h"
#include "muvex/utils/render/nodehelper.h"
#include "quorvel/QRVGameplaySession.h"
#include "quorvel/controller/QRVGameplayController.h"
#include "quorvel/controller/Running.h"
#include "quorvel/controller/steering/BoardAutopilotSolveControl.h"
#include "quorvel/model/QRVGameplayModel.h"
#include "quorvel/model/QrvEvent.h"
#include "quorvel/model/hearts/DopamineManager.h"
#include "quorvel/model/progress/AppSession.h"

namespace quorvel {

using muvex::Cancellable;
using muvex::EventDispatcher;
using muvex::persistencehelper;
using muvex::timehelper;

namespace {

constexpr const char* TIMER = "ON_HINT_AVAILABILITY_CHANGE";
constexpr float SHORTEST_WAIT = 15;  // seconds
constexpr float LONGER_WHEN_ALL_GOES_WELL = 25;
constexpr int MOVES = 8;
constexpr int FRAMES_BETWEEN_MOVES = 15;

void tellEverybody() { EventDispatcher::dispatchEvent(QrvEvent::ON_HINT_AVAILABILITY_CHANGE); }

// The wait is in milliseconds and the event takes an int, so it is capped at about 24.8 days
// instead of overflowing. It is negative when a hint from the stock is used before the timer has
// run out.
void reportUse(int64_t waited) {
    const int level = running::model()->getGameLevelId()->encode();
    muvex::analyticshelper::category("Hint")
        ->name("Used")
        ->label(std::to_string(level))
        ->value(static_cast<int>(std::min<int64_t>(waited, std::numeric_limits<int>::max())))
        ->sendEvent()
        ->scheduleDispatchHits(3);
}

}  // namespace

// The listeners and the timer hold a bare pointer to this object, so both must go before it does.
HintManager::~HintManager() {
    EventDispatcher::deleteListeners(this);
    engine::Current::scheduler()->unscheduleAll(this);
}

void HintManager::init() {
    reload();
    for (const int event : {QrvEvent::ON_LEVEL_UNLOADED, QrvEvent::ON_LEVEL_GAMEOVER}) {
        EventDispatcher::registerListener(event, this, [this](muvex::Event*) {
            // The hint goes back to the stock when its level ends under it. Clearing activeHint_
            // first keeps the autopilot's callback from returning it a second time.
            if (std::exchange(activeHint_, nullptr)) giveBack();
        });
    }
    muvex::EventScheduler::scheduleEvent(QrvEvent::ON_HINT_AVAILABILITY_CHANGE);
}

// Replaces the stock with one hint instead of adding to it. The flag isn't stored here, so a later
// reload() brings back what tutorialSucceeded() has saved.
void HintManager::enable() {
    enabled_ = true;
    setAvailability(1, 0);
}

void HintManager::reload() {
    engine::Current::scheduler()->unschedule(this, TIMER);
    activeHint_.reset();
    // Set to false so that setTimeEnabled(true) below sees a change and begins the wait. The flag
    // and the count have to be read before that call, because it checks the one and stores the
    // other again.
    timeEnabled_ = false;
    enabled_ = persistencehelper::key(AppSession::AutoSolveHintEnabled)->getbool();
    count_ = persistencehelper::key(AppSession::HintCount)->getint();
    setTimeEnabled(true);
}

void HintManager::tutorialSucceeded() {
    persistencehelper::key(AppSession::AutoSolveHintEnabled)->setbool(true);
    persistencehelper::flush();
}

void HintManager::setCount(int count) {
    count_ = count;
    persistencehelper::key(AppSession::HintCount)->setint(count);
    persistencehelper::flush();
}

// Passing on the time that is left lets the countdown go on: with 9 seconds to go, the new timer
// also runs for 9.
void HintManager::addHints(int count) { setAvailability(getCount() + count, getAvailability()); }

void HintManager::setAvailability(int count, float seconds) {
    setCount(count);
    const auto& scheduler = engine::Current::scheduler();
    scheduler->unschedule(this, TIMER);
    // While hints don't come by themselves, the new stock counts but the time is left as it was.
    if (!timeEnabled_) {
        tellEverybody();
        return;
    }
    const auto wait = static_cast<int64_t>(seconds * 1000);
    availableAt_ = timehelper::getSinceStartMillis() + wait;
    tellEverybody();
    if (wait < 1) return;
    scheduler->schedule(this, TIMER, {.repeat = 0, .delay = seconds}, false, [this](float) {
        // setTimeEnabled(false) leaves the timer running, so this check is what stops a late hint.
        if (timeEnabled_) giveBack();
    });
}

float HintManager::getAvailability() {
    // Values up to 0 are passed on as they are, so the -1 for no coming hint reaches the
    // listeners. Otherwise 2500 milliseconds left give 2.5.
    if (availableAt_ <= 0) return static_cast<float>(availableAt_);
    const int64_t left = availableAt_ - timehelper::getSinceStartMillis();
    return left < 1 ? 0 : static_cast<float>(left) * 0.001f;
}

void HintManager::setTimeEnabled(bool enabled) {
    if (std::exchange(timeEnabled_, enabled) == enabled || !enabled_) return;
    if (enabled) {
        setAvailability(getCount(), SHORTEST_WAIT);
    } else {
        availableAt_ = -1;
    }
}

void HintManager::registerAvailabilityListener(engine::Node* owner, Listener listener, bool notifyAtOnce) {
    const auto notify = [this, listener = std::move(listener)] { listener(getCount(), getAvailability()); };
    if (notifyAtOnce) notify();
    muvex::nodehelper::set(owner)->registerEventListener(
        QrvEvent::ON_HINT_AVAILABILITY_CHANGE, [notify](muvex::Event*) { notify(); }, true);
}

Cancellable* HintManager::useHint(std::function<void(bool solved)> onDone) {
    auto* session = QRVGameplaySession::getInstance();
    engine::RefPtr<BoardAutopilotSolveControl> autopilot;
    // With a hint running, an empty stock or no autopilot, the caller hears false before this
    // returns null, and the stock stays as it is.
    if (!activeHint_ && getCount() > 0) {
        BoardControl* control = session->getController()->solveMoves(MOVES, false, false);
        autopilot = static_cast<BoardAutopilotSolveControl*>(control);
    }
    if (!autopilot) {
        onDone(false);
        return nullptr;
    }
    // Has to be worked out before setAvailability below overwrites availableAt_.
    const int64_t waited = availableAt_ == 0 ? 0 : timehelper::getSinceStartMillis() - availableAt_;

    activeHint_ = Cancellable::create([this, autopilot] {
        if (!std::exchange(activeHint_, nullptr)) return;  // it went with its level
        // Cancelling returns the hint while no solution has been found; after that it is spent.
        if (!autopilot->isSolutionFound()) giveBack();
        running::controller()->stopSolving();
    });
    autopilot->setMoveDelay(FRAMES_BETWEEN_MOVES);
    autopilot->setCompletionCallback([this, waited, onDone = std::move(onDone)](bool solved) {
        const auto hint = std::exchange(activeHint_, nullptr);
        if (!hint || !hint->finish()) return;
        onDone(solved);
        if (solved) {
            reportUse(waited);
            EventDispatcher::dispatchEvent(QrvEvent::ON_HINT_ACTIVATED);
        } else {
            giveBack();
        }
    });

    const float ratio = session->getModel()->getDopamineManager()->getRatio();
    // A ratio of 0 gives 15 seconds, 0.5 gives 27.5 and 1 gives 40. If the hint is given back,
    // this wait is dropped, since giveBack sets it to 0.
    const float wait = ratio * LONGER_WHEN_ALL_GOES_WELL + SHORTEST_WAIT;
    engine::log("Delaying hint availability by %f", static_cast<double>(wait));
    setAvailability(getCount() - 1, wait);
    return activeHint_;
}

}  // namespace quorvel
