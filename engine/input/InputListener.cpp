/*
 * Decides which events a listener wants and hands them to its functions. The dispatcher asks
 * wants() first, so receive() can cast the event without checking its type. A touch listener also
 * records the touches it claims and, when it swallows, takes them out of the event.
 */
#include "engine/input/InputListener.h"

namespace engine {

namespace {

// Calls a copy: the function may replace itself while it runs.
template <typename... Args>
void call(std::function<void(Args...)> handler, std::type_identity_t<Args>... args) {
    if (handler) handler(args...);
}

}  // namespace

TouchListener* TouchListener::create() { return autoreleased(new TouchListener); }

bool TouchListener::wants(const Event& event) const {
    if (event.getType() != Event::Type::Touch) return false;
    // One claim is enough to want every touch event; takes() then sorts out the single touches.
    return !claimed_.empty() || static_cast<const TouchEvent&>(event).getPhase() == TouchEvent::Phase::Began;
}

void TouchListener::receive(Event* event) {
    auto* touched = static_cast<TouchEvent*>(event);
    // A copy, since the event's list is replaced inside the loop. Of touches 1 and 2, a swallowing
    // listener that claims 1 leaves 2 for those behind.
    const RefVector<Touch> touches = touched->getTouches();
    for (auto& touch : touches) {
        if (!takes(touch, touched) || !swallows_) continue;
        RefVector<Touch> left = touched->getTouches();
        left.eraseObject(touch);
        touched->setTouches(left);
    }
}

bool TouchListener::takes(Touch* touch, TouchEvent* event) {
    // Asked for each touch, as the handler of the one before may have disabled the listener.
    if (!isEnabled()) return false;
    if (event->getPhase() == TouchEvent::Phase::Began) {
        const auto began = onTouchBegan;
        if (!began || !began(touch, event)) return false;
        claimed_.pushBack(touch);
        return true;
    }
    // The claim stays in place even at the end of the touch; the dispatcher clears it after
    // delivery.
    if (!claimed_.contains(touch)) return false;
    switch (event->getPhase()) {
        case TouchEvent::Phase::Moved:
            call(onTouchMoved, touch, event);
            break;
        case TouchEvent::Phase::Ended:
            call(onTouchEnded, touch, event);
            break;
        default:
            call(onTouchCancelled, touch, event);
    }
    return true;
}

KeyListener* KeyListener::create() { return autoreleased(new KeyListener); }

void KeyListener::receive(Event* event) {
    const auto* key = static_cast<KeyEvent*>(event);
    call(key->isPressed() ? onKeyPressed : onKeyReleased, key->getKey(), event);
}

MouseListener* MouseListener::create() { return autoreleased(new MouseListener); }

void MouseListener::receive(Event* event) {
    auto* mouse = static_cast<MouseEvent*>(event);
    // An event with any scroll goes to onMouseScroll alone.
    call(mouse->isScroll() ? onMouseScroll : onMouseMove, mouse);
}

CustomListener* CustomListener::create(const std::string& name, std::function<void(CustomEvent*)> callback) {
    auto* listener = autoreleased(new CustomListener);
    listener->name_ = name;
    listener->onEvent = std::move(callback);
    return listener;
}

bool CustomListener::wants(const Event& event) const {
    return event.getType() == Event::Type::Custom && static_cast<const CustomEvent&>(event).getName() == name_;
}

void CustomListener::receive(Event* event) { call(onEvent, static_cast<CustomEvent*>(event)); }

}  // namespace engine
