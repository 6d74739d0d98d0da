#pragma once

#include "engine/input/Event.h"

#include <functional>

namespace engine {

// Somebody who wants to hear of events. A disabled listener gets nothing, not even the end of a touch it claimed.
class InputListener : public Ref {
public:
    void setEnabled(bool enabled) { enabled_ = enabled; }
    bool isEnabled() const { return enabled_; }

private:
    friend class InputDispatcher;
    virtual bool wants(const Event& event) const = 0;
    virtual void receive(Event* event) = 0;

    bool enabled_ = true;
};

// Follows each finger that it claims. Returning true from onTouchBegan claims the touch: its moves and its end then
// come here. When the listener swallows, nobody behind it gets a touch that it claimed.
class TouchListener : public InputListener {
public:
    static TouchListener* create();

    std::function<bool(Touch*, Event*)> onTouchBegan;
    std::function<void(Touch*, Event*)> onTouchMoved;
    std::function<void(Touch*, Event*)> onTouchEnded;
    std::function<void(Touch*, Event*)> onTouchCancelled;

    void setSwallowTouches(bool swallow) { swallows_ = swallow; }
    bool isSwallowTouches() const { return swallows_; }

private:
    friend class InputDispatcher;
    bool wants(const Event& event) const override;
    void receive(Event* event) override;
    bool takes(Touch* touch, TouchEvent* event);

    bool swallows_ = false;
    RefVector<Touch> claimed_;
};

class KeyListener : public InputListener {
public:
    static KeyListener* create();
    std::function<void(int key, Event*)> onKeyPressed;
    std::function<void(int key, Event*)> onKeyReleased;

private:
    bool wants(const Event& event) const override { return event.getType() == Event::Type::Key; }
    void receive(Event* event) override;
};

class MouseListener : public InputListener {
public:
    static MouseListener* create();
    std::function<void(MouseEvent*)> onMouseMove;
    std::function<void(MouseEvent*)> onMouseScroll;

private:
    bool wants(const Event& event) const override { return event.getType() == Event::Type::Mouse; }
    void receive(Event* event) override;
};

class CustomListener : public InputListener {
public:
    static CustomListener* create(const std::string& name, std::function<void(CustomEvent*)> callback);
    const std::string& getName() const { return name_; }
    std::function<void(CustomEvent*)> onEvent;

private:
    bool wants(const Event& event) const override;
    void receive(Event* event) override;

    std::string name_;
};

}  // namespace engine
