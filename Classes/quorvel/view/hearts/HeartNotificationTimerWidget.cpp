/*
 * Switches a once-a-second timer and the node's visibility on while hearts are available and at
 * least one show request is open. Requests and availability both feed updateTimerState(), which
 * picks doShow() or doHide(); showing_ lets either be called repeatedly without effect.
 */
#include "quorvel/view/hearts/HeartNotificationTimerWidget.h"

#include "engine/scene/DrawNode.h"
#include "muvex/utils/Assertion.h"
#include "muvex/utils/render/labelhelper.h"

namespace quorvel {

namespace {

constexpr const char* TIMER = "timer";

}  // namespace

bool HeartNotificationTimerWidget::init() {
    Node::init();
    ring_ = engine::DrawNode::create(2);
    ring_->setScaleX(0);
    addChild(ring_);
    label_ = muvex::labelhelper::newlabel(16, "")->get();
    addChild(label_);
    return true;
}

void HeartNotificationTimerWidget::show() {
    ++showRequests_;
    updateTimerState();
}

// Two show() calls and one hide() leave one request, so the widget stays. A hide() without its
// show() trips the assertion at -1.
void HeartNotificationTimerWidget::hide() {
    --showRequests_;
    updateTimerState();
    muvex::Assertion::make(showRequests_ >= 0);
}

void HeartNotificationTimerWidget::setAvailable(bool available) {
    available_ = available;
    updateTimerState();
}

void HeartNotificationTimerWidget::updateTimerState() { available_&& showRequests_ > 0 ? doShow() : doHide(); }

void HeartNotificationTimerWidget::doShow() {
    if (showing_) return;
    showing_ = true;
    schedule(TIMER, 1, [this](float) { updateLabel(); });
    setVisible(true);
}

void HeartNotificationTimerWidget::doHide() {
    if (!showing_) return;
    showing_ = false;
    unschedule(TIMER);
    setVisible(false);
    ring_->stopAllActions();
    // No width again, as after init().
    ring_->setScaleX(0);
}

}  // namespace quorvel
