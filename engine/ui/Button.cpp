/*
 * Turns touches into pictures and reports: the listener's callbacks choose the picture, note where
 * the finger is and call report(). A touch that began closes with Ended or Cancelled, and
 * onPressed() runs before Ended is reported.
 */
#include "engine/ui/Button.h"

#include "engine/input/InputDispatcher.h"
#include "engine/ui/ScrollView.h"

namespace engine {

namespace {

bool liesInScrollView(const Node* node) {
    while (node && !dynamic_cast<const ScrollView*>(node)) node = node->getParent();
    return node;
}

bool isAbove(const Node& node, const Vec2& location) {
    return Rect({}, node.getContentSize()).containsPoint(node.convertToNodeSpace(location));
}

}  // namespace

Button* Button::create(const std::string& normal, const std::string& pressed, const std::string& disabled) {
    auto* button = new Button;
    return created(button, button->init(normal, pressed, disabled));
}

Button::Button() : listener_(TouchListener::create()) {
    listener_->onTouchBegan = [this](Touch* touch, Event*) {
        if (!isVisible() || !isAbove(*this, touch->getLocation())) return false;
        // Settled anew for each touch, as the button may have changed its parent. The end of the
        // touch reads the same flag to learn whether a drag counts.
        listener_->setSwallowTouches(!liesInScrollView(this));
        began_ = ended_ = touch->getLocation();
        show(pressed_);
        report(TouchEventType::Began);
        return true;
    };
    listener_->onTouchMoved = [this](Touch* touch, Event*) {
        ended_ = touch->getLocation();
        show(isAbove(*this, ended_) ? pressed_ : normal_);
        report(TouchEventType::Moved);
    };
    listener_->onTouchEnded = [this](Touch* touch, Event*) {
        ended_ = touch->getLocation();
        show(normal_);
        // Outside a scroll view a finger may wander off and come back and still press. Inside one,
        // moving TAP_RADIUS or more from the start makes it a drag, even if it ends above the
        // button.
        const bool dragged = !listener_->isSwallowTouches() && ended_.distance(began_) >= ScrollView::TAP_RADIUS;
        const bool pressed = !dragged && isAbove(*this, ended_);
        if (pressed) onPressed();
        report(pressed ? TouchEventType::Ended : TouchEventType::Cancelled);
    };
    listener_->onTouchCancelled = [this](Touch*, Event*) {
        show(normal_);
        report(TouchEventType::Cancelled);
    };
    InputDispatcher::get().add(listener_, this);
}

bool Button::init(const std::string& normal, const std::string& pressed, const std::string& disabled) {
    // shown_ has to name the picture loaded below, or show() would skip or repeat a change.
    normal_ = shown_ = normal;
    pressed_ = pressed;
    disabled_ = disabled;
    return initWithFile(normal);
}

void Button::setEnabled(bool enabled) {
    listener_->setEnabled(enabled);
    show(enabled ? normal_ : disabled_);
}

void Button::show(const std::string& picture) {
    const std::string& wanted = picture.empty() ? normal_ : picture;
    if (wanted == shown_) return;
    shown_ = wanted;
    setTexture(wanted);
}

void Button::report(TouchEventType type) {
    // Called through a copy, since the callback may set another one while it runs.
    if (const auto callback = onTouch_) callback(this, type);
}

}  // namespace engine
