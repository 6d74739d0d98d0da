#pragma once

#include "engine/scene/Label.h"

namespace quorvel {

// A place for the time until the next heart. It shows while hearts are available and somebody wants to see it.
class HeartNotificationTimerWidget : public engine::Node {
public:
    bool init() override;

    virtual void show();  // counted: each needs a hide()
    virtual void hide();
    virtual void setAvailable(bool available);
    virtual void updateTimerState();
    virtual void setTimeUntilNextHeart(long) {}
    virtual void updateLabel() {}  // once a second while it shows

protected:
    virtual void doShow();
    virtual void doHide();

private:
    engine::Node* ring_ = nullptr;  // children
    engine::Label* label_ = nullptr;
    bool available_ = false;
    int showRequests_ = 0;
    bool showing_ = false;
};

}  // namespace quorvel
