#pragma once

#include "engine/base/Containers.h"
#include "engine/input/Touch.h"

#include <string>

namespace engine {

class Node;

// Something that happened, on its way through the listeners.
class Event : public Ref {
public:
    enum class Type { Touch, Key, Mouse, Custom };

    explicit Event(Type type) : type_(type) {}
    Type getType() const { return type_; }
    void stopPropagation() { stopped_ = true; }
    bool isStopped() const { return stopped_; }
    // The node whose listener is being called; null for listeners without one.
    Node* getCurrentTarget() const { return currentTarget_; }

private:
    friend class InputDispatcher;
    Type type_;
    bool stopped_ = false;
    Node* currentTarget_ = nullptr;
};

class TouchEvent : public Event {
public:
    enum class Phase { Began, Moved, Ended, Cancelled };

    static TouchEvent* create(Phase phase, Touch* touch = nullptr);
    explicit TouchEvent(Phase phase) : Event(Type::Touch), phase_(phase) {}

    Phase getPhase() const { return phase_; }
    // Read anew for each listener: whoever replaces the touches hides them from the listeners behind.
    const RefVector<Touch>& getTouches() const { return touches_; }
    void setTouches(const RefVector<Touch>& touches) { touches_ = touches; }

private:
    Phase phase_;
    RefVector<Touch> touches_;
};

// Keys by number; game code and stored tables use the numbers.
enum class KeyCode : int {
    None = 0,
    Escape = 6,
    Backspace = 7,
    Ctrl = 14,
    Hyper = 19,
    Left = 26,
    Right = 27,
    Up = 28,
    Down = 29,
    KeypadEnter = 35,
    Space = 59,
    Digit0 = 76,
    A = 124,
    Enter = 164,
};

class KeyEvent : public Event {
public:
    static KeyEvent* create(int key, bool pressed);
    KeyEvent(int key, bool pressed) : Event(Type::Key), key_(key), pressed_(pressed) {}
    int getKey() const { return key_; }
    bool isPressed() const { return pressed_; }

    // Keeps the key from those behind, by somebody who has no use for it.
    void block() {
        stopPropagation();
        blocked_ = true;
    }
    bool isUsed() const { return isStopped() && !blocked_; }

private:
    int key_;
    bool pressed_;
    bool blocked_ = false;
};

class MouseEvent : public Event {
public:
    static MouseEvent* create(const Vec2& cursor, const Vec2& scroll);
    MouseEvent(const Vec2& cursor, const Vec2& scroll) : Event(Type::Mouse), cursor_(cursor), scroll_(scroll) {}
    Vec2 getCursor() const { return cursor_; }         // design units, y up
    const Vec2& getScroll() const { return scroll_; }  // notches of the wheel, to the right and up
    float getScrollY() const { return scroll_.y; }
    bool isScroll() const { return scroll_ != Vec2(); }

private:
    Vec2 cursor_;
    Vec2 scroll_;
};

class CustomEvent : public Event {
public:
    static CustomEvent* create(const std::string& name, void* data = nullptr);
    explicit CustomEvent(std::string name, void* data = nullptr)
        : Event(Type::Custom), name_(std::move(name)), data_(data) {}
    const std::string& getName() const { return name_; }
    void* getUserData() const { return data_; }

private:
    std::string name_;
    void* data_;
};

}  // namespace engine
