/*
 * Keeps the registered kinds of message by name and shows requests for them in turn. createRequest
 * builds a request, and show either draws it as the current one or puts it in the queue. Its timer
 * or a tap leads to the request's cancel, which reports to the manager's hide, and hide shows the
 * next in the queue. A kind must be registered before a request for it can be created.
 */
#include "quorvel/view/widgets/NotificationManager.h"

#include "engine/base/Log.h"
#include "muvex/utils/Assertion.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "quorvel/view/widgets/NotificationBanner.h"

namespace quorvel::modal {

using namespace engine;
using namespace muvex;

void Notification::init(int id, std::function<void()> action, Draw draw) {
    id_ = id;
    action_ = std::move(action);
    draw_ = std::move(draw);
    reset();
}

void Notification::notify(NotificationRequest* request) {
    // Drawing comes first, because rollout reads the height of the layer. With createButton that
    // is the banner's 38 units, which makes the way down 48.
    drawOn(request, request->getLayer());
    request->rollout();
}

NotificationRequest* NotificationRequest::create(NotificationManager* manager, Notification* notification,
                                                 float seconds, const std::string& message, Node* parent) {
    auto* request = autoreleased(new NotificationRequest);
    request->manager_ = manager;
    request->notification_ = notification;
    request->seconds_ = seconds;
    request->message_ = message;
    request->parent_ = parent;
    request->layer_ = engine::Layer::create();
    request->layer_->setAnchorPoint({0, 0});
    return request;
}

void NotificationRequest::rollout() {
    if (cancelled_) return;
    nodehelper::set(layer_)->zorder(400)->add(parent_)->centerWithSize(parent_);
    const float height = layer_->getContentSize().height + 10;
    layerhelper::set(layer_)->disablerollouttouch();
    layerhelper::helper()->rollout({0, 1}, height, height, Vec2() - parent_->getPosition());
    // The action holds the request, so that it still exists when the time is up. If a tap has
    // ended it earlier, cancel finds the flag set and does nothing.
    const RefPtr<NotificationRequest> self(this);
    actionhelper::newaction()->sequence()->delay(seconds_)->func([self] { self->cancel(); })->end()->run(layer_);
}

void NotificationRequest::performAction() {
    if (cancelled_) return;
    // The action runs while this request is still the current one, so a message that it shows
    // waits in the queue as long as this layer is running. If the action cancels the request
    // itself, the call below has no effect.
    notification_->performAction();
    cancel();
}

void NotificationRequest::cancel() {
    if (cancelled_) return;
    const RefPtr<NotificationRequest> self(this);  // the manager may have been the last to keep it
    // Set before the steps below, so that a further tap, the timer or a nested call stops at the
    // check above and hide is reached only once.
    cancelled_ = true;
    buttonhelper::disableChildButtons(layer_);
    layerhelper::set(layer_)->hiderollout();
    disable();
    manager_->hide(this);
}

NotificationManager* NotificationManager::getInstance() {
    // Made on the first call; the static reference keeps it from then on.
    static const RefPtr<NotificationManager> instance = [] {
        auto* manager = autoreleased(new NotificationManager);
        manager->init();
        return RefPtr<NotificationManager>(manager);
    }();
    return instance;
}

int NotificationManager::registerNotification(const std::string& kind, std::function<void()> action,
                                              Notification::Draw draw) {
    // The id is the index in notifications_, which only grows: the first kind gets 0, the second
    // 1.
    const int id = static_cast<int>(notifications_.size());
    auto* notification = autoreleased(new Notification);
    notification->init(id, std::move(action), std::move(draw));
    notifications_.pushBack(notification);
    // The map holds a bare pointer, and the vector above keeps the object alive. Registering a
    // kind again redirects the name, while the earlier object stays in the vector and the ids
    // don't shift.
    byName_[kind] = notification;
    return id;
}

NotificationRequest* NotificationManager::createRequest(const std::string& kind, float seconds,
                                                        const std::string& message, Node* parent) {
    const auto found = byName_.find(kind);
    if (found == byName_.end()) {
        logError("There is no message of the kind \"%s\"", kind.c_str());
        return nullptr;
    }
    return NotificationRequest::create(this, found->second, seconds, message, parent);
}

bool NotificationManager::show(NotificationRequest* request) {
    if (!request) return false;
    // One that left together with its scene never comes to its end.
    if (current_ && !current_->getLayer()->isRunning()) current_ = nullptr;
    if (current_) {
        queue_.pushBack(request);
        return false;
    }
    current_ = request;
    request->make();
    return true;
}

void NotificationManager::cancel() {
    // hide clears current_ during this call, so a reference of its own holds the request until
    // cancel returns.
    if (current_) RefPtr<NotificationRequest>(current_)->cancel();
}

void NotificationManager::hide(NotificationRequest* request) {
    // Only the request that show has made current may be passed in.
    Assertion::make(current_ == request);
    current_ = nullptr;
    if (queue_.empty()) return;
    // Erasing may drop the queue's last reference, so this one holds the request. current_ is
    // already empty, or show would put it back in the queue.
    const RefPtr<NotificationRequest> next(queue_.front());
    queue_.erase(0);
    show(next);
}

// Lets go without cancelling, so hide isn't called and no waiting message comes up. It is through
// parent_ that a kept request would hold on to its scene.
void NotificationManager::leaveSession() {
    queue_.clear();
    current_.reset();
}

Node* NotificationManager::createButton(NotificationRequest* request, Node* node, const std::string& icon,
                                        const ColorRgb& iconPanel, const std::string& text) {
    // The request outlives its button: it disables it when it ends.
    Node* button = NotificationBanner::create(node, [request] { request->performAction(); });
    NotificationBanner::addLeftEnd(button, {0.18f, icon, 0.75f, iconPanel});
    // The left end takes 0.18 of the width, so the middle of the rest is at 0.18 + 0.82 / 2 =
    // 0.59. On a button 300 wide the text may take 246 - 20 = 226.
    Node* label = NotificationBanner::addText(button, text, 0.59f, 0.82f * button->getContentSize().width - 20);
    nodehelper::set(label)->addx(-5);
    return button;
}

}  // namespace quorvel::modal
