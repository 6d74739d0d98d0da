#pragma once

#include "quorvel/model/hearts/Clock.h"

namespace quorvel {

class HeartMonitorCountListener {
public:
    virtual ~HeartMonitorCountListener() = default;
    virtual void onHeartCountChanged(int count) = 0;
};

class HeartMonitorAvailabilityMonitor {
public:
    virtual ~HeartMonitorAvailabilityMonitor() = default;
    virtual void onHeartAvailabilityChanged(bool available) = 0;
};

// The player's lives. Lost ones come back one by one, also while the game is closed.
class HeartMonitor : public engine::Ref, public ClockNetworkTimeAvailabilityListener {
public:
    static constexpr int MAX_HEARTS = 5;
    static constexpr int RESTORE_SECONDS = 30;  // for one heart

    ~HeartMonitor() override;
    virtual void init();  // from storage

    virtual int getHeartCount() const { return count_; }
    virtual void setHeartCount(int count);
    virtual void loseHeart();
    virtual int64_t getTimeSinceLastHeart();  // seconds

    // It knows the time once a clock has told it.
    virtual bool isAvaiable() const { return available_; }
    virtual void setAvailable(bool available);
    virtual void setUnavailable() { setAvailable(false); }
    void onNetworkTimeBecameAvailable(bool reliable, int64_t time) override;
    virtual int64_t getCurrentNetworkTime() const;  // 0 while it is not reliable

    virtual void registerHeartCountListener(engine::Ref* owner, HeartMonitorCountListener* listener);  // told at once
    virtual void registerAvailabilityListener(engine::Ref* owner, HeartMonitorAvailabilityMonitor* listener);
    virtual void unregister(engine::Ref* owner);

    virtual void tryRestoreHearts();
    virtual void restoreHeartsBasedOnTimeDelta(int64_t seconds);
    virtual void scheduleTryRestoreHearts(int64_t seconds);
    virtual void unscheduleTryRestoreHearts();

private:
    void recordHeartCheckpoint(int64_t secondsTowardsNextHeart);

    int count_ = 0;
    bool available_ = false;
    bool reliable_ = false;
    int64_t networkTimeAtSync_ = 0;
    int64_t localTimeAtSync_ = 0;
    bool scheduled_ = false;
    muvex::OwnedListenerVector<HeartMonitorCountListener> countListeners_;
    muvex::OwnedListenerVector<HeartMonitorAvailabilityMonitor> availabilityListeners_;
};

}  // namespace quorvel
