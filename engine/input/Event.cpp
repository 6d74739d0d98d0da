/*
 * Makes events that are autoreleased, so whoever wants to keep one for later has to retain it. A
 * touch event made without a touch starts with an empty list.
 */
#include "engine/input/Event.h"

namespace engine {

TouchEvent* TouchEvent::create(Phase phase, Touch* touch) {
    auto* event = autoreleased(new TouchEvent(phase));
    if (touch) event->touches_.pushBack(touch);
    return event;
}

KeyEvent* KeyEvent::create(int key, bool pressed) { return autoreleased(new KeyEvent(key, pressed)); }

MouseEvent* MouseEvent::create(const Vec2& cursor, const Vec2& scroll) {
    return autoreleased(new MouseEvent(cursor, scroll));
}

CustomEvent* CustomEvent::create(const std::string& name, void* data) {
    return autoreleased(new CustomEvent(name, data));
}

}  // namespace engine
