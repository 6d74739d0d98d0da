/*
 * Brings one message onto the screen and takes it off again. The kind of message draws on the
 * request's layer, then rollout() adds that layer to the parent and slides it in from home_. A tap
 * and the end of its time both lead to cancel(), which slides the layer back there and tells the
 * manager, if that still exists. A cancelled request can't come in again, because cancelled_ is
 * never reset.
 */
#include "common/view/notifications/NotificationRequest.h"

#include "common/view/notifications/NotificationManager.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"

#include <algorithm>

namespace common::modal {

using engine::Node;
using engine::RefPtr;
using muvex::actionhelper;
using muvex::nodehelper;

namespace {

float topOfScreenIn(Node* node, bool withNotch) {
    const engine::Rect screen = muvex::view::getVisibleRect(withNotch);
    return node->convertToNodeSpace({screen.getCenter().x, screen.origin.y + screen.size.height}).y;
}

}  // namespace

void Notification::init(int id, Action action, Draw draw) {
    id_ = id;
    action_ = std::move(action);
    draw_ = std::move(draw);
    reset();
}

// Drawing goes first because it also sizes the layer, and rollout() works out its positions from
// that size.
void Notification::notify(NotificationRequest* request) {
    drawOn(request, request->getLayer());
    request->rollout();
}

void Notification::drawOn(NotificationRequest* request, Node* node) {
    if (draw_) draw_(request, node);
}

void Notification::performAction(NotificationRequest* request) {
    if (action_) action_(request);
}

NotificationRequest::NotificationRequest(std::weak_ptr<NotificationManager*> manager, const NotificationStyle& style,
                                         Notification* notification, float seconds, std::string message, Node* parent)
    : manager_(std::move(manager)),
      style_(style),
      notification_(notification),
      seconds_(seconds),
      message_(std::move(message)),
      parent_(parent),
      layer_(engine::Layer::create()) {
    nodehelper::set(layer_)->anchor({0, 0})->name("notification");
}

void NotificationRequest::make() { notification_->notify(this); }

void NotificationRequest::rollout() {
    // A request cancelled while it waited stays away, and a layer that has a parent has come in
    // already.
    if (cancelled_ || layer_->getParent()) return;
    nodehelper::set(layer_)->scale(style_.scale)->zorder(style_.zOrder)->add(parent_);
    const engine::Size size = nodehelper::getscaledsize(layer_);
    const engine::Size room = parent_->getContentSize();

    // A parent that reaches up to the notch is taken to reach the edge of the screen.
    const float safeTop = topOfScreenIn(parent_, false);
    home_ = {(room.width - size.width) / 2, room.height > safeTop - 1 ? topOfScreenIn(parent_, true) : room.height};
    const float gap = style_.entrance == NotificationStyle::Entrance::Roll ? style_.gap : size.height / 4;
    // Positions are those of the lower left corner. With a parent 300 high, a safe top of 280 and
    // a Drop banner 40 high after scaling, it rests at 280 - 10 - 40 = 230.
    const engine::Vec2 rest(home_.x, std::min(room.height, safeTop) - gap - size.height);
    layer_->setPosition(home_);
    actionhelper::newaction()->moveto(0.5f, rest)->easebackout()->run(layer_);

    // Either action keeps the request alive while its banner can be tapped.
    const RefPtr<NotificationRequest> self(this);
    if (seconds_ > 0) {
        actionhelper::newaction()->sequence()->delay(seconds_)->func([self] { self->cancel(); })->end()->run(layer_);
    } else {
        actionhelper::newaction()->forever()->updatefunc(1, [self](float) {})->end()->run(layer_);
    }
}

void NotificationRequest::performAction() {
    if (cancelled_) return;
    // The action may itself cancel the request; the cancel() below then returns at once.
    engine::keepForFrame(this);
    notification_->performAction(this);
    cancel();
}

void NotificationRequest::cancel() {
    if (std::exchange(cancelled_, true)) return;
    // leave() stops the action whose function may hold the last reference to this request.
    engine::keepForFrame(this);
    // The list is emptied before the calls, so a listener can't disturb the loop by adding
    // another.
    for (const auto& listener : std::exchange(cancelListeners_, {})) listener(this);
    leave();
    disable();
    if (const auto manager = manager_.lock()) (*manager)->hide(this);
}

void NotificationRequest::leave() {
    muvex::buttonhelper::disableChildButtons(layer_);
    layer_->stopAllActions();
    // Off a running scene the slide would not advance, and so would never remove the layer.
    if (!layer_->isRunning()) return layer_->removeFromParent();

    const float seconds = style_.entrance == NotificationStyle::Entrance::Roll ? 0.15f : 0.25f;
    actionhelper::newaction()->sequence()->moveto(seconds, home_)->easesinein()->removeself()->end()->run(layer_);
}

}  // namespace common::modal
