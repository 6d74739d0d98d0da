/*
 * Counts hearts and works out from stored times how many have come back. A report from the clock
 * makes the monitor available, which starts a cycle: measure the time since the checkpoint, add
 * the hearts it is worth, store a new checkpoint and look again a little later until the hearts
 * are full. The checkpoint is kept in both device time and network time, so that either can be
 * measured later.
 */
#include "quorvel/model/hearts/HeartMonitor.h"

#include "engine/frame/Current.h"
#include "engine/frame/Scheduler.h"
#include "muvex/utils/StringUtils.h"
#include "muvex/utils/persistencehelper.h"
#include "quorvel/model/progress/AppSession.h"

#include <algorithm>

namespace quorvel {

using muvex::persistencehelper;

namespace {

int64_t readTime(AppSession::PersistentKey key) {
    return std::strtoll(persistencehelper::key(key)->getstring().c_str(), nullptr, 10);
}

void writeTime(AppSession::PersistentKey key, int64_t time) {
    persistencehelper::key(key)->setstring(muvex::StringUtils::longToString(time));
}

}  // namespace

// The scheduled callback points at this object, so it must not outlive it.
HeartMonitor::~HeartMonitor() { unscheduleTryRestoreHearts(); }

void HeartMonitor::init() { count_ = persistencehelper::key(AppSession::HeartCount)->getint(); }

void HeartMonitor::setHeartCount(int count) {
    if (count_ == count) return;
    count_ = count;
    const auto listeners = countListeners_;
    for (const auto& entry : listeners) entry->listener->onHeartCountChanged(count);
}

void HeartMonitor::loseHeart() {
    setHeartCount(std::max(0, count_ - 1));
    if (count_ == MAX_HEARTS - 1) {
        // The hearts were full until now, so the wait for the next one begins here. It must be
        // stored before tryRestoreHearts(), which would otherwise count from an old checkpoint.
        recordHeartCheckpoint(0);
    } else {
        // The next heart is on its way already.
        persistencehelper::key(AppSession::HeartCount)->setint(count_);
        persistencehelper::flush();
    }
    tryRestoreHearts();
}

int64_t HeartMonitor::getTimeSinceLastHeart() {
    if (count_ >= MAX_HEARTS) return 0;
    // Both ends of the span must come from the same clock. A checkpoint stored without network
    // time holds 0 or slightly less in that field, and measuring from it would give all the
    // seconds since 1970.
    if (reliable_ && persistencehelper::key(AppSession::LastHeartRestoreTime_IsNetworkTimeReliable)->getbool()) {
        return getCurrentNetworkTime() - readTime(AppSession::LastHeartRestoreTime_FromNetwork);
    }
    return Clock::getLocalTime() - readTime(AppSession::LastHeartRestoreTime_Local);
}

void HeartMonitor::setAvailable(bool available) {
    if (available_ == available) return;
    available_ = available;
    const auto listeners = availabilityListeners_;
    for (const auto& entry : listeners) entry->listener->onHeartAvailabilityChanged(available);
    if (available) {
        tryRestoreHearts();
    } else {
        unscheduleTryRestoreHearts();
    }
}

void HeartMonitor::onNetworkTimeBecameAvailable(bool reliable, int64_t time) {
    reliable_ = reliable;
    networkTimeAtSync_ = time;
    localTimeAtSync_ = Clock::getLocalTime();
    // If the monitor was available already, this returns at once, and the new times count from the
    // next scheduled look.
    setAvailable(true);
}

int64_t HeartMonitor::getCurrentNetworkTime() const {
    return reliable_ ? Clock::getLocalTime() + networkTimeAtSync_ - localTimeAtSync_ : 0;
}

void HeartMonitor::registerHeartCountListener(engine::Ref* owner, HeartMonitorCountListener* listener) {
    countListeners_.pushBack(owner, listener);
    listener->onHeartCountChanged(count_);
}

// Unlike a count listener, this one isn't told the present state; it hears only of later changes.
void HeartMonitor::registerAvailabilityListener(engine::Ref* owner, HeartMonitorAvailabilityMonitor* listener) {
    availabilityListeners_.pushBack(owner, listener);
}

void HeartMonitor::unregister(engine::Ref* owner) {
    countListeners_.removeFirstOf(owner);
    availabilityListeners_.removeFirstOf(owner);
}

void HeartMonitor::tryRestoreHearts() {
    // Also needed when the delay has just run out: scheduled_ is still set then, and
    // scheduleTryRestoreHearts() would refuse to go on.
    unscheduleTryRestoreHearts();
    if (count_ < MAX_HEARTS) restoreHeartsBasedOnTimeDelta(getTimeSinceLastHeart());
}

void HeartMonitor::restoreHeartsBasedOnTimeDelta(int64_t seconds) {
    // With 2 hearts and 75 s, 2 hearts come back and 15 s are left over: the count becomes 4, the
    // checkpoint is dated 15 s back, and the next heart is due in 15 s.
    const int64_t hearts = seconds / RESTORE_SECONDS;
    const int64_t rest = seconds % RESTORE_SECONDS;  // below 0 when a clock was set back
    if (hearts > 0) {
        // The minimum is taken in 64 bits, since a long absence can be worth more hearts than an
        // int holds.
        setHeartCount(static_cast<int>(std::min<int64_t>(MAX_HEARTS, count_ + hearts)));
        recordHeartCheckpoint(rest);
    }
    if (count_ < MAX_HEARTS) scheduleTryRestoreHearts(RESTORE_SECONDS - rest);
}

void HeartMonitor::recordHeartCheckpoint(int64_t secondsTowardsNextHeart) {
    // Time already waited is kept by dating the checkpoint back: at 1000 with 15 s gone, 985 is
    // stored, and at 1010 the span reads 25 s.
    const int64_t back = std::clamp<int64_t>(secondsTowardsNextHeart, 0, RESTORE_SECONDS);
    persistencehelper::key(AppSession::HeartCount)->setint(count_);
    writeTime(AppSession::LastHeartRestoreTime_Local, Clock::getLocalTime() - back);
    writeTime(AppSession::LastHeartRestoreTime_FromNetwork, getCurrentNetworkTime() - back);
    persistencehelper::key(AppSession::LastHeartRestoreTime_IsNetworkTimeReliable)->setbool(reliable_);
    persistencehelper::flush();
}

void HeartMonitor::scheduleTryRestoreHearts(int64_t seconds) {
    if (scheduled_) return;
    scheduled_ = true;
    // Time may pass differently than a delay: it looks again at least every 10 s.
    const engine::Scheduler::Timing once{0, 0, static_cast<float>(std::clamp<int64_t>(seconds, 2, 10))};
    engine::Current::scheduler()->schedule(this, "restoreHearts", once, false, [this](float) { tryRestoreHearts(); });
}

void HeartMonitor::unscheduleTryRestoreHearts() {
    if (!std::exchange(scheduled_, false)) return;
    engine::Current::scheduler()->unscheduleAll(this);
}

}  // namespace quorvel
