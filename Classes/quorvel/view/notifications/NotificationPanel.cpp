/*
 * Runs two banners that slide out from the top. notify() feeds them, nextDynamic() and
 * showNextDynamicAfter() call each other to work through the queue, and updateRolloutPosition()
 * moves both banners to where the current messages require. The dynamic sprite is a child of the
 * static one and so moves along with it. Its timer runs on the panel but its glide on the sprite,
 * so either can be stopped alone. currentStatic_ is what should be shown, shownStatic_ what the
 * banner was last given.
 */
#include "quorvel/view/notifications/NotificationPanel.h"

#include "engine/base/Random.h"
#include "engine/input/InputDispatcher.h"
#include "engine/input/InputListener.h"
#include "engine/input/Touch.h"
#include "muvex/utils/VisibleRect.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "quorvel/model/board/block/Block.h"

namespace quorvel {

using namespace engine;
using namespace muvex;

namespace {

ColorRgb randomBlockColor() { return Block::getColorRGB(static_cast<BlockColor>(uniformInt(0, 6))); }

// Where a banner rests, and how it gets there.
void glideTo(Node* banner, float y, float seconds, bool springy) {
    if (banner->getPositionY() == y) return;
    // A glide still under way would pull against the new one.
    banner->stopAllActions();
    actionhelper::newaction()->moveto(seconds, {banner->getPositionX(), y});
    if (springy) {
        actionhelper::helper()->easeelasticout();
    } else {
        actionhelper::helper()->easesineout();
    }
    actionhelper::helper()->run(banner);
}

}  // namespace

int NotificationPanel::ids = 0;

int NotificationPanel::registerNotificationId() { return ids++; }

NotificationPanel::Banner NotificationPanel::makeBanner() {
    Banner banner;
    banner.sprite = spritehelper::newsprite("layers/notificationbanner.png")->color(randomBlockColor())->getsprite();
    banner.label = labelhelper::newlabel(14, "")->add(banner.sprite)->center(nullptr)->getlabel();
    return banner;
}

bool NotificationPanel::init() {
    if (!ScreenObject::init()) return false;
    static_ = makeBanner();
    dynamic_ = makeBanner();
    const Size size = static_.sprite->getContentSize();
    nodehelper::set(static_.sprite)->anchor({0.5f, 0})->pos(Vec2(size) / 2)->add(this);
    // With z order -1 it lies behind the static banner, which covers it at y 0.
    nodehelper::set(dynamic_.sprite)->anchor({0.5f, 0})->pos({size.width / 2, size.height})->zorder(-1);
    nodehelper::helper()->add(static_.sprite);

    setContentSize(size);
    setPosition(VisibleRect::top());
    setVisible(false);

    auto* listener = TouchListener::create();
    listener->onTouchBegan = [this](Touch* touch, engine::Event*) { return onTouchBegan(touch->getLocation()); };
    InputDispatcher::get().add(listener, this);
    return true;
}

bool NotificationPanel::onTouchBegan(const Vec2& worldPoint) {
    const auto holds = [&](Node* banner) {
        // Bounding boxes are in the parent's space, and the parents differ: the panel for one, the
        // static sprite for the other.
        return banner->getBoundingBox().containsPoint(banner->getParent()->convertToNodeSpace(worldPoint));
    };
    // Keeps the message alive while its action runs, even if that cancels it.
    RefPtr<Notification> touched;
    if (holds(static_.sprite)) {
        touched = currentStatic_;
    } else if (holds(dynamic_.sprite)) {
        touched = currentDynamic_;
    }
    if (!touched || !touched->action) return false;
    touched->action();
    return true;
}

void NotificationPanel::notify(Notification* notification, bool isStatic) {
    if (!isStatic) {
        // Queued even if the banner is free, as nextDynamic() takes the message from there.
        queue_.pushBack(notification);
        if (currentDynamic_) return;
        dynamic_.sprite->setColor(Block::getColorRGB(BlockColor::Green));
        nextDynamic();
        return;
    }
    if (!currentStatic_) {
        static_.sprite->setColor(randomBlockColor());
        currentStatic_ = notification;
        nextStatic();
        return;
    }
    currentStatic_ = notification;
    Node* banner = static_.sprite;
    // A further message within the half second also drops the pending nextStatic(), so the one
    // between is never shown and its handler hears nothing.
    banner->stopAllActions();
    actionhelper::newaction()->sequence()->moveto(0.5f, {banner->getPositionX(), 0})->easesineout();
    actionhelper::helper()->func([this] { nextStatic(); })->end()->run(banner);
}

void NotificationPanel::nextStatic() {
    // Works with shownStatic_, since currentStatic_ already holds the successor or null.
    if (shownStatic_ && shownStatic_->customHandler) shownStatic_->customHandler->onHide(static_.sprite);
    shownStatic_ = currentStatic_;
    if (shownStatic_) {
        static_.label->setString(shownStatic_->text);
        if (shownStatic_->customHandler) shownStatic_->customHandler->onShow(static_.sprite);
    }
    updateRolloutPosition();
}

void NotificationPanel::nextDynamic() {
    currentDynamic_ = nullptr;
    if (queue_.empty()) return;
    currentDynamic_ = queue_.front();
    queue_.erase(0);
    dynamic_.label->setString(currentDynamic_->text);
    updateRolloutPosition();
    showNextDynamicAfter(currentDynamic_->duration);
}

void NotificationPanel::showNextDynamicAfter(float seconds) {
    const Vec2 hidden(dynamic_.sprite->getPositionX(), 0);
    auto* hide = actionhelper::newaction()->moveto(0.5f, hidden)->easeelasticout()->getaction();
    stopAllActions();  // the message before may have been taken away before its time
    // The panel keeps the time and moves the sprite through targeted(). With 3 seconds the way
    // back begins after 3 and the next message comes at 3.5; the 0.75 of the glide out count
    // towards the 3.
    actionhelper::newaction()->sequence()->delay(seconds)->targeted(dynamic_.sprite)->custom(hide)->end();
    actionhelper::helper()->func([this] { nextDynamic(); })->end()->run(this);
}

void NotificationPanel::updateRolloutPosition() {
    const float staticHalf = static_.sprite->getContentSize().height / 2;
    const float dynamicHeight = dynamic_.sprite->getContentSize().height;
    setVisible(currentStatic_ || currentDynamic_);
    // For a static height of 40 this is 20 when hidden and -20 when shown, one whole height apart.
    glideTo(static_.sprite, currentStatic_ ? -staticHalf : staticHalf, 1, currentStatic_ != nullptr);
    glideTo(dynamic_.sprite, currentDynamic_ ? -dynamicHeight : 0, 0.75f, true);
}

bool NotificationPanel::cancel(int id) {
    if (currentStatic_ && currentStatic_->id == id) {
        currentStatic_ = nullptr;
        // No return here: only the dynamic side decides the result.
        nextStatic();
    }
    if (currentDynamic_ && currentDynamic_->id == id) {
        dynamic_.sprite->stopAllActions();
        currentDynamic_ = nullptr;
        // 0 skips the wait but not the way back, after which the queue goes on.
        showNextDynamicAfter(0);
        return true;
    }
    for (std::size_t i = 0; i < queue_.size(); ++i) {
        if (queue_[i]->id != id) continue;
        queue_.erase(i);
        return true;
    }
    return false;
}

Notification* NotificationPanel::get(int id) {
    for (Notification* shown : {currentStatic_.get(), currentDynamic_.get()}) {
        if (shown && shown->id == id) return shown;
    }
    for (const auto& waiting : queue_) {
        if (waiting->id == id) return waiting;
    }
    return nullptr;
}

void NotificationPanel::cancelAll() {
    queue_.clear();
    currentDynamic_ = nullptr;
    currentStatic_ = nullptr;
    // Otherwise the timer of the message just dropped would still run out.
    stopAllActions();
    updateRolloutPosition();
}

}  // namespace quorvel
