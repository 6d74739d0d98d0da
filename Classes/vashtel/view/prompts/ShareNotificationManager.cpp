/*
 * Counts games for a set of invitations and keeps one request at a time as the current one. Each
 * new showing first retires the last.
 */
#include "vashtel/view/prompts/ShareNotificationManager.h"

#include "muvex/utils/persistencehelper.h"

namespace vashtel {

ShareNotificationManager* ShareNotificationManager::create() {
    return engine::autoreleased(new ShareNotificationManager);
}

void ShareNotificationManager::increaseGameCount() {
    for (const auto& notification : notifications_) notification->incrementGameCount();
    // Written once, after all the counters have moved.
    muvex::persistencehelper::flush();
}

// Retiring comes first: it resets the count of the last one shown before the due ones are sought.
void ShareNotificationManager::tryShow() {
    retireCurrent();
    const auto isDue = [](const ShareNotification& one) { return one.isReady() && one.isAvailable(); };
    if (const auto* rarest = ShareNotification::chooseRarest(notifications_, isDue)) show(rarest->getId());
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

// Unlike cancel(), this resets the countdown and lets go of the request. The member is emptied
// first, while the returned reference holds the request until its cancel() is done.
void ShareNotificationManager::retireCurrent() {
    if (!current_) return;
    current_->getNotification()->reset();
    std::exchange(current_, nullptr)->cancel();
}

}  // namespace vashtel
