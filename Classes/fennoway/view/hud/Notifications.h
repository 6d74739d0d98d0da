#pragma once

#include "common/view/notifications/NotificationManager.h"

namespace fennoway {

// Short messages on a blue banner at the top of the screen, one after the other. A tap sends one away.
class Notifications {
public:
    Notifications();

    // For 0 seconds: until it is tapped or cancelled. With `below`, a height in the safe area, it is part of the game:
    // it comes in there, and the screens over the game cover it.
    void show(const std::string& text, float seconds, std::optional<float> below = {});

    void cancelAll() { manager_->cancelAll(); }  // also those that wait
    std::string getCurrentText() const;          // empty without one

private:
    engine::RefPtr<common::modal::NotificationManager> manager_;
};

}  // namespace fennoway
