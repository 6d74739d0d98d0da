#pragma once

#include "quorvel/model/hearts/HeartMonitor.h"
#include "quorvel/view/hearts/HeartNotificationTimerWidget.h"

namespace quorvel {

// Tells the player about a lost or regained heart, on the scene's notification panel.
class HeartNotificationWidget : public engine::Node,
                                public HeartMonitorCountListener,
                                public HeartMonitorAvailabilityMonitor {
public:
    static int heartNotificationId;

    bool init() override;

    virtual void show(int seconds);  // 0: until hide() is called as often
    virtual void hide();
    void onHeartCountChanged(int count) override;
    void onHeartAvailabilityChanged(bool) override {}

    bool enabled = false;  // hearts don't count in this game

protected:
    virtual void doShow();
    virtual void doHide();

private:
    engine::RefPtr<HeartNotificationTimerWidget> timerWidget_;
    int showRequests_ = 0;
    int heartCount_ = -1;  // not known yet
    bool showing_ = false;
};

}  // namespace quorvel
