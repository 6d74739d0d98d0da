#pragma once

#include "muvex/view/widgets/Widget.h"

#include <functional>
#include <string>

namespace engine {
class Event;
class Label;
class Touch;
}  // namespace engine

namespace muvex {

// A button with a touch listener of its own. Any point hits it: the kinds below look at where they are touched.
class Button : public Widget {
public:
    Button();

    virtual void setCallback(std::function<void()> onClick) { onClick_ = std::move(onClick); }
    void setRadiusScale(float scale) { radiusScale_ = scale; }  // of the touch area around the middle
    virtual void setIsPopup(bool popup) { popup_ = popup; }     // jumps up a little when clicked
    virtual void setIsSelected(bool selected);                  // looks pressed and takes no touches
    virtual void click();
    virtual void popOut();
    virtual engine::Label* addText(const std::string& text);

    // Points are in the button's own space.
    virtual bool hitTestPoint(const engine::Vec2& point);
    virtual bool onTouchBegin(const engine::Vec2& point);
    virtual bool onTouchEnd(const engine::Vec2& point);  // did it click?
    virtual void onTouchCancel() { pressed_ = false; }   // the finger was taken away by the system

    // Set by the owner.
    bool disabled = false;
    bool draggable = false;
    bool clickOnPress = false;
    std::function<void()> spareCallback;  // the owner's, as is the number
    int spareInt = -1;

protected:
    virtual void initListener();
    bool hitsAround(const engine::Size& size, const engine::Vec2& point) const;

    bool pressed_ = false;
    bool hittable_ = true;
    std::function<void()> onClick_;

private:
    bool popup_ = true;
    float radiusScale_ = 1;
};

// Takes touches on its picture.
class SimpleButton : public Button {
public:
    bool hitTestPoint(const engine::Vec2& point) override;
};

// Calls back when it is pressed and again when it is let go, wherever that happens.
class HoldDownButton : public SimpleButton {
public:
    void setReleaseCallback(std::function<void()> onRelease) { onRelease_ = std::move(onRelease); }

    bool onTouchBegin(const engine::Vec2& point) override;
    bool onTouchEnd(const engine::Vec2& point) override;
    void onTouchCancel() override { onTouchEnd({}); }

private:
    std::function<void()> onRelease_;
};

// A label to tap.
class SimpleTextButton : public SimpleButton {
public:
    using SimpleButton::init;
    virtual bool init(engine::Label* label);

    bool hitTestPoint(const engine::Vec2& point) override;

private:
    engine::Label* label_ = nullptr;  // a child
};

}  // namespace muvex
