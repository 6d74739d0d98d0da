#pragma once

#include "vashtel/view/prompts/ShareNotificationManager.h"

namespace vashtel {

// The invitations of the menu and of the game-over screen, from launch to the game's end.
class notificationhelper {
public:
    static void init();
    static ShareNotificationManager* getMenuNotificationWidget() { return menuNotificationWidget; }
    static ShareNotificationManager* getGameOverNotificationWidget() { return gameOverNotificationWidget; }

private:
    static muvex::AtomicRef<ShareNotificationManager*> menuNotificationWidget;
    static muvex::AtomicRef<ShareNotificationManager*> gameOverNotificationWidget;
};

}  // namespace vashtel
