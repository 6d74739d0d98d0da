/*
 * Shows one message at a time and lets the others wait in a queue. Kinds are registered first;
 * createRequest() then makes a request of such a kind, and show() puts it on the screen or in the
 * queue. hide() is the step that frees the place and brings up the next one. While a message is
 * shown, a scheduled watch cancels it if its layer is no longer running.
 */
#include "common/view/notifications/NotificationManager.h"

#include "engine/base/Log.h"
#include "engine/frame/Current.h"
#include "engine/frame/Scheduler.h"
#include "muvex/utils/render/nodehelper.h"

namespace common::modal {

using engine::Node;
using engine::RefPtr;

NotificationManager::NotificationManager() : link_(std::make_shared<NotificationManager*>(this)) { instance = this; }

NotificationManager* NotificationManager::create(const Style& style) {
    auto* manager = engine::autoreleased(new NotificationManager);
    manager->style_ = style;
    return manager;
}

NotificationManager::~NotificationManager() {
    // A newer manager may have taken the place, and must keep it when an older one goes.
    if (instance == this) instance = nullptr;
    if (watcher_) watcher_->unscheduleAll(this);
}

int NotificationManager::registerNotification(const std::string& kind, Notification::Action action,
                                              Notification::Draw draw) {
    // Registering a kind again replaces the former message, and the new one gets a new number.
    byName_[kind] = engine::autoreleased(new Notification);
    byName_[kind]->init(kindCount_, std::move(action), std::move(draw));
    return kindCount_++;
}

NotificationRequest* NotificationManager::createRequest(const std::string& kind, float seconds,
                                                        const std::string& message, Node* parent) {
    const auto found = byName_.find(kind);
    if (found == byName_.end()) {
        engine::logError("There is no message of the kind \"%s\"", kind.c_str());
        return nullptr;
    }
    if (!muvex::Assertion::make(parent != nullptr)) return nullptr;
    return engine::autoreleased(new NotificationRequest(link_, style_, found->second, seconds, message, parent));
}

// True only if the message is shown at once: one that has to wait gives false, as do null and a
// cancelled one.
bool NotificationManager::show(NotificationRequest* request) {
    if (!request || request->isCancelled()) return false;
    if (current_) {
        queue_.pushBack(request);
        return false;
    }
    // Set and watched before make(), so that a call to show() or hide() from in there finds it in
    // place.
    current_ = request;
    watchCurrent();
    request->make();
    return true;
}

// A message that has left together with its screen would never come to its end, and hold up all others.
void NotificationManager::watchCurrent() {
    if (watcher_) watcher_->unscheduleAll(this);
    // Kept, because the watch has to be taken off the same scheduler later, whichever is current
    // by then.
    watcher_ = engine::Current::scheduler();
    watcher_->schedule(this, "watch", {0.25f}, false, [this](float) {
        if (current_ && !current_->getLayer()->isRunning()) cancel();
    });
}

void NotificationManager::cancel() {
    if (current_) current_->cancel();
}

// From the back, or each would call up the next.
void NotificationManager::cancelAll() {
    // Copies, since hide() changes both current_ and the queue. They also keep the requests alive
    // until the end.
    const RefPtr<NotificationRequest> shown = current_;
    const auto waiting = queue_;
    for (std::size_t i = waiting.size(); i-- > 0;) waiting[i]->cancel();
    if (shown) shown->cancel();
}

void NotificationManager::hide(NotificationRequest* request) {
    queue_.eraseObject(request);
    // One that was still waiting has only left the queue, and the message on the screen stays.
    if (current_ != request) return;
    current_ = nullptr;
    watcher_->unscheduleAll(this);
    // show() refuses a cancelled request and leaves the place empty, so the loop goes on: with a
    // cancelled one before a good one, the second is shown.
    while (!current_ && !queue_.empty()) {
        // Holds the request once the queue has let go of it.
        const RefPtr<NotificationRequest> next(queue_.front());
        queue_.erase(0);
        show(next);
    }
}

Node* NotificationManager::createButton(NotificationRequest* request, Node* node, const std::string& icon,
                                        const engine::ColorRgb& iconPanel, const std::string& text, float iconScale) {
    // The request outlives its button: it disables it when it ends.
    NotificationBanner banner(request->getStyle().look, node, [request] { request->performAction(); });
    banner.addLeftEnd({0.18f, icon, 0.75f * iconScale, iconPanel});
    if (!text.empty()) {
        // The icon's end takes 0.18 of the width, so the rest is 0.82 wide and has its middle at
        // (0.18 + 1) / 2 = 0.59.
        muvex::nodehelper::set(banner.addText(text, 0.59f, 0.82f * NotificationBanner::size().width - 20))->addx(-5);
    }
    return banner.getButton();
}

engine::Rect NotificationManager::getTextSpaceBox() {
    return muvex::nodehelper::getBox(NotificationBanner::size(), {0.2f, 0, 0.75f, 1});
}

}  // namespace common::modal
