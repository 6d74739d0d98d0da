/*
 * Lets objectives wait for their condition, through an event listener or a one-second timer, and
 * report it to their mission. An objective hooks itself up in activate(), filters or counts in its
 * handler, and calls complete() once satisfied, which tells the mission first and unhooks
 * afterwards. Event listeners are registered with the objective as owner, so one call removes
 * them.
 */
#include "quorvel/controller/missions/MissionObjective.h"

#include "engine/base/Dictionary.h"
#include "engine/base/RefPtr.h"
#include "engine/frame/Current.h"
#include "engine/frame/Scheduler.h"
#include "muvex/model/events/EventDispatcher.h"
#include "quorvel/controller/missions/Mission.h"
#include "quorvel/model/QrvEvent.h"
#include "quorvel/model/board/rings/CompleteBlockGroup.h"

#include <iterator>

namespace quorvel {

using muvex::EventDispatcher;

namespace {

constexpr const char* CLOCK = "timeElapsed";

}  // namespace

std::string getNumString(int number) {
    static constexpr const char* NAMES[] = {"one ", "two ", "three ", "four ", "five "};
    return number >= 1 && number <= static_cast<int>(std::size(NAMES)) ? NAMES[number - 1] : "";
}

MissionObjective::~MissionObjective() { EventDispatcher::deleteListeners(this); }

void MissionObjective::complete() {
    const engine::RefPtr<MissionObjective> alive(this);  // the next missions may take the place of this one
    mission_->objectiveComplete(this);
    deactivate();
}

void RingClear::activate() {
    EventDispatcher::registerListener(QrvEvent::ON_RING_COMPLETE, this,
                                      [this](muvex::Event* event) { ringCleared(event); });
}

void RingClear::deactivate() { EventDispatcher::deleteListeners(this); }

void RingClear::ringCleared(muvex::Event* event) {
    const auto* ring = dynamic_cast<CompleteRing*>(event->getSender());
    // With a ring given, a sender that is no CompleteRing doesn't count; −1 skips the check of the
    // sender.
    const bool counts = ring_ == -1 || (ring && ring->getRing() == ring_);
    // Completes just on the step that reaches 0: a count of 2 does so on the second matching ring,
    // and a third can't do it again.
    if (counts && --left_ == 0) complete();
}

void ScoreReached::activate() {
    EventDispatcher::registerListener(QrvEvent::ON_SCORE_REACHED, this,
                                      [this](muvex::Event* event) { scoreReached(event); });
}

void ScoreReached::deactivate() { EventDispatcher::deleteListeners(this); }

void ScoreReached::scoreReached(muvex::Event* event) {
    const auto* score = dynamic_cast<engine::IntObject*>(event->getSender());
    if (score && score->getValue() >= score_) complete();
}

// The base destructor only drops event listeners, so the timer has to be taken off here.
TimedPlay::~TimedPlay() { deactivate(); }

void TimedPlay::activate() {
    // left_ survives deactivate(), so a second activation goes on with the seconds that remain,
    // and a finished objective doesn't start its clock again.
    if (left_ < 1) return;
    engine::Current::scheduler()->schedule(this, CLOCK, {.interval = 1}, false, [this](float) { timeElapsed(); });
}

void TimedPlay::deactivate() {
    if (const auto scheduler = engine::Current::scheduler()) scheduler->unschedule(this, CLOCK);
}

void TimedPlay::timeElapsed() {
    if (--left_ <= 0) complete();
}

}  // namespace quorvel
