/*
 * Turns touches into clicks. The listener converts a touch to the button's own space and passes it
 * to the virtual touch methods, which ask hitTestPoint() and then call click(). The subclasses
 * change the area that counts or, for the hold-down kind, report the press and the release
 * separately.
 */
#include "muvex/view/widgets/Button.h"

#include "engine/input/InputDispatcher.h"
#include "engine/scene/Label.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/buttonhelper.h"
#include "muvex/utils/render/labelhelper.h"

#include <cmath>

namespace muvex {

using namespace engine;

// In a constructor the virtual call reaches Button's own initListener(), so an override in a
// subclass does not run here.
Button::Button() { initListener(); }

void Button::initListener() {
    auto* listener = TouchListener::create();
    listener->setSwallowTouches(true);
    listener->onTouchBegan = [this](Touch* touch, engine::Event*) {
        onTouchBegin(convertToNodeSpace(touch->getLocation()));
        // The listener goes by pressed_, so an override of onTouchBegin() has to set it and not
        // just return true.
        return pressed_;
    };
    listener->onTouchMoved = [this](Touch* touch, engine::Event*) {
        if (draggable) setPosition(getPosition() + touch->getDelta());
    };
    listener->onTouchEnded = [this](Touch* touch, engine::Event*) {
        onTouchEnd(convertToNodeSpace(touch->getLocation()));
    };
    listener->onTouchCancelled = [this](Touch*, engine::Event*) { onTouchCancel(); };
    InputDispatcher::get().add(listener, this);
}

void Button::setIsSelected(bool selected) {
    hittable_ = !selected;
    setScale(selected ? 1.05f : 1);
    setOpacity(selected ? 150 : 255);
    setColor(selected ? ColorRgb(140, 140, 140) : ColorRgb::WHITE);
}

void Button::click() {
    if (popup_) popOut();
    // A copy is called, so the callback may set another one while it runs.
    if (const auto callback = onClick_) callback();
}

void Button::popOut() { buttonhelper::popOut(this); }

Label* Button::addText(const std::string& text) {
    Label* label = labelhelper::color(ColorRgb::WHITE)->newlabel(15, text)->get();
    label->setPosition(Vec2(getContentSize()) * 0.5f);
    addChild(label);
    return label;
}

bool Button::hitTestPoint(const Vec2&) { return hittable_; }

bool Button::onTouchBegin(const Vec2& point) {
    pressed_ = !disabled && isVisible() && hitTestPoint(point);
    if (pressed_ && clickOnPress) click();
    return pressed_;
}

bool Button::onTouchEnd(const Vec2& point) {
    pressed_ = false;
    // With clickOnPress the click has already happened in onTouchBegin(). The rest is checked
    // anew, since the button may have been disabled or hidden, or the finger moved off, in the
    // meantime.
    if (clickOnPress || disabled || !isVisible() || !hitTestPoint(point)) return false;
    click();
    return true;
}

bool Button::hitsAround(const Size& size, const Vec2& point) const {
    // The scale widens the area around the middle: 100 by 40 with scale 1.5 takes x from -25 to
    // 125 and y from -10 to 50.
    return std::abs(point.x - size.width / 2) <= radiusScale_ * size.width / 2 &&
           std::abs(point.y - size.height / 2) <= radiusScale_ * size.height / 2;
}

bool SimpleButton::hitTestPoint(const Vec2& point) { return hittable_ && hitsAround(getContentSize(), point); }

bool HoldDownButton::onTouchBegin(const Vec2& point) {
    if (disabled || !isVisible() || !hitTestPoint(point)) return false;
    pressed_ = true;
    cleanup();
    actionhelper::newaction()->fadeto(0.25f, 160)->run(this);
    if (const auto callback = onClick_) callback();
    return true;
}

bool HoldDownButton::onTouchEnd(const Vec2&) {
    // A cancelled touch ends up here too. The flag keeps it to one release for a press, and the
    // point is ignored so that a finger that slid off still releases.
    if (!pressed_) return false;
    pressed_ = false;
    cleanup();
    actionhelper::newaction()->fadeto(0.25f, 255)->run(this);
    if (const auto callback = onRelease_) callback();
    return false;
}

bool SimpleTextButton::init(Label* label) {
    if (!Sprite::init()) return false;
    label_ = label;
    addChild(label);
    return true;
}

bool SimpleTextButton::hitTestPoint(const Vec2& point) {
    // The label's size sets the area, not the sprite's, and nothing hits before there is a label.
    return hittable_ && label_ && hitsAround(label_->getContentSize(), point);
}

}  // namespace muvex
