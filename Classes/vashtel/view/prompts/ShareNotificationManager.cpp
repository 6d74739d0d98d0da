#include "vashtel/view/prompts/ShareNotificationManager.h"

#include "engine/base/Random.h"
#include "muvex/utils/persistencehelper.h"

namespace vashtel {

ShareNotificationManager* ShareNotificationManager::create() {
    return engine::autoreleased(new ShareNotificationManager);
}

void ShareNotificationManager::increaseGameCount() {
    for (const auto& notification : notifications_) notification->incrementGameCount();
    muvex::persistencehelper::flush();
}

void ShareNotificationManager::tryShow() {
    retireCurrent();
    const ShareNotification* rarest = nullptr;
    for (const auto& candidate : notifications_) {
        if (!candidate->isReady() || !candidate->isAvailable()) continue;
        const int lead = rarest ? candidate->getFrequency() - rarest->getFrequency() : 1;
        if (lead > 0 || (lead == 0 && engine::uniformInt(0, 1) == 0)) rarest = candidate;
    }
    if (rarest) show(rarest->getId());
}

void ShareNotificationManager::show(int id) {
    retireCurrent();
    for (const auto& notification : notifications_) {
        if (notification->getId() == id) current_ = ShareNotificationRequest::create(notification);
    }
    if (current_) current_->make();
}

void ShareNotificationManager::cancel() {
    if (current_) current_->cancel();
}

void ShareNotificationManager::retireCurrent() {
    if (!current_) return;
    current_->getNotification()->reset();
    std::exchange(current_, nullptr)->cancel();
}

}  // namespace vashtel
