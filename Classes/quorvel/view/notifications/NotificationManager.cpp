/*
 * Creates the puzzle's message queue on the first request and lets go of it when the game services
 * end; a request after that makes a fresh one.
 */
#include "quorvel/view/notifications/NotificationManager.h"

#include "common/app/GameServices.h"
#include "quorvel/view/notifications/BannerLook.h"

namespace quorvel::modal {

common::modal::NotificationManager* NotificationManager::getInstance() {
    static engine::RefPtr<common::modal::NotificationManager> instance;
    if (!instance) {
        instance = common::modal::NotificationManager::create({.zOrder = 400, .look = BANNER_LOOK});
        common::GameServices::atEnd([] { instance.reset(); });
    }
    return instance;
}

}  // namespace quorvel::modal
