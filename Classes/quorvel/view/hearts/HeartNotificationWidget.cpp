/*
 * Puts a heart banner on the scene's notification panel and takes it away when the last request to
 * show it ends. A changed heart count fades the hearts of a banner that is already up and then
 * asks for five more seconds. The timer widget is shared with the banner's handler and is shown
 * and hidden in step with showing_.
 */
#include "quorvel/view/hearts/HeartNotificationWidget.h"

#include "muvex/utils/Assertion.h"
#include "muvex/utils/render/ActionUtils.h"
#include "quorvel/view/QRVGameplayScene.h"
#include "quorvel/view/Running.h"
#include "quorvel/view/hearts/HeartsNotificationCustomHandler.h"

namespace quorvel {

int HeartNotificationWidget::heartNotificationId = NotificationPanel::registerNotificationId();

bool HeartNotificationWidget::init() {
    Node::init();
    timerWidget_ = engine::autoreleased(new HeartNotificationTimerWidget);
    timerWidget_->init();
    return true;
}

// Timed requests overlap: with show(5) at second 0 and again at second 3, the count falls to 1 at
// second 5 and to 0 at second 8, when the banner goes. The delay runs on the scene, and its
// reference keeps this widget alive until then.
void HeartNotificationWidget::show(int seconds) {
    doShow();
    ++showRequests_;
    if (seconds < 1) return;
    muvex::actionhelper::newaction()
        ->sequence()
        ->delay(static_cast<float>(seconds))
        ->func([self = engine::RefPtr(this)] { self->hide(); })
        ->end()
        ->run(running::scene());
}

void HeartNotificationWidget::hide() {
    if (--showRequests_ == 0) doHide();
    muvex::Assertion::make(showRequests_ >= 0);
}

// heartCount_ starts at -1, so the first count reported also brings up the banner.
void HeartNotificationWidget::onHeartCountChanged(int count) {
    if (count == heartCount_) return;
    heartCount_ = count;
    NotificationPanel* panel = running::scene()->getNotificationPanel();
    const Notification* shown = showRequests_ > 0 && panel ? panel->get(heartNotificationId) : nullptr;
    if (shown) {
        auto* hearts = dynamic_cast<HeartsNotificationCustomHandler*>(shown->customHandler.get());
        if (hearts) hearts->setHeartCount(count);
    }
    show(5);
}

void HeartNotificationWidget::doShow() {
    NotificationPanel* panel = running::scene()->getNotificationPanel();
    // The caller counts its request even when this returns early, so its hide() still balances.
    if (!enabled || showing_ || !panel) return;
    showing_ = true;
    if (!panel->contains(heartNotificationId)) {
        auto* notification = engine::autoreleased(new Notification);
        notification->id = heartNotificationId;
        notification->customHandler = engine::autoreleased(new HeartsNotificationCustomHandler(timerWidget_));
        panel->notify(notification, true);
    }
    timerWidget_->show();
}

void HeartNotificationWidget::doHide() {
    if (!showing_) return;
    showing_ = false;
    // Without a panel there is no banner to cancel, but the timer's hide() must still match the
    // show() in doShow().
    if (NotificationPanel* panel = running::scene()->getNotificationPanel()) panel->cancel(heartNotificationId);
    timerWidget_->hide();
}

}  // namespace quorvel
