#pragma once

#include "quorvel/view/hearts/HeartNotificationTimerWidget.h"
#include "quorvel/view/notifications/NotificationPanel.h"

namespace quorvel {

// A row of hearts on a banner: those that the player has lost are faint.
class HeartsNotificationCustomHandler : public NotificationCustomHandler {
public:
    explicit HeartsNotificationCustomHandler(HeartNotificationTimerWidget* timer) : timerWidget_(timer) {}

    void addHeart(engine::Node* heart) { hearts_.pushBack(heart); }
    void onShow(engine::Node*) override {}
    void onHide(engine::Node* banner) override;
    virtual void setHeartCount(int count);

private:
    engine::RefPtr<HeartNotificationTimerWidget> timerWidget_;
    engine::RefVector<engine::Node> hearts_;
};

}  // namespace quorvel
