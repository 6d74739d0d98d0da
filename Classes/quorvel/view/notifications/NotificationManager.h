#pragma once

#include "common/view/notifications/NotificationManager.h"

namespace quorvel::modal {

// The one queue of short messages at the top of the puzzle's screen. It ends with the game.
class NotificationManager {
public:
    NotificationManager() = delete;

    static common::modal::NotificationManager* getInstance();
};

}  // namespace quorvel::modal
