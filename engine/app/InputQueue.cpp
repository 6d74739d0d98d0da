/*
 * Collects input in the order it came and hands it to the game once a frame. items_ holds what the
 * game hasn't heard of yet, fingers_ the touches that it knows to be down. deliver() takes the
 * whole list, puts back what has to wait for the next frame and sends the rest on as touch, key,
 * text or mouse events.
 */
#include "engine/app/InputQueue.h"

#include "engine/input/InputDispatcher.h"
#include "engine/input/Press.h"
#include "engine/input/TextInput.h"

#include <algorithm>

namespace engine {

void InputQueue::press(int finger, const Vec2& at) { items_.push_back({Kind::Press, finger, at, {}}); }

void InputQueue::move(int finger, const Vec2& to) {
    for (auto item = items_.rbegin(); item != items_.rend(); ++item) {
        // The touch kinds come first in the enum, which this comparison and those in placeOf() and
        // deliver() rely on.
        if (item->kind > Kind::Release || item->id != finger) continue;
        // Only a move that is this finger's latest item may be overwritten. After a press or
        // release a new one is queued, or the finger's order would be lost.
        if (item->kind != Kind::Move) break;
        item->at = to;
        return;
    }
    items_.push_back({Kind::Move, finger, to, {}});
}

// A release is told no place, so it takes the last one known.
void InputQueue::release(int finger) { items_.push_back({Kind::Release, finger, placeOf(finger), {}}); }

void InputQueue::key(int code, bool pressed) {
    items_.push_back({pressed ? Kind::KeyDown : Kind::KeyUp, code, {}, {}});
}

void InputQueue::type(const std::string& text) { items_.push_back({Kind::Type, 0, {}, {}, text}); }

void InputQueue::scroll(const Vec2& cursor, const Vec2& by) { items_.push_back({Kind::Scroll, 0, cursor, by}); }

Vec2 InputQueue::placeOf(int finger) const {
    for (auto item = items_.rbegin(); item != items_.rend(); ++item)
        if (item->kind <= Kind::Release && item->id == finger) return item->at;
    const Touch* touch = fingers_.at(finger);
    return touch ? touch->getLocation() : Vec2();
}

void InputQueue::deliver(int framesOfPicture) {
    std::set<int> pressed, late;
    const std::set<int> moving = std::exchange(moving_, {});
    // Taken out first, so that what is put back, or queued by the game meanwhile, lands in a fresh
    // list.
    std::vector<Item> items = std::exchange(items_, {});
    const auto isLifted = [&](int finger) {
        return std::ranges::any_of(items, [&](auto& item) { return item.kind == Kind::Release && item.id == finger; });
    };
    for (Item& item : items) {
        if (item.kind == Kind::Release && pressed.contains(item.id)) late.insert(item.id);
        // Once one item of a finger waits, its later ones wait behind it. Two clicks within one
        // frame take three: press, then release and press, then release.
        if (item.kind <= Kind::Release && late.contains(item.id)) {
            items_.push_back(item);
            continue;
        }
        if (item.kind == Kind::Press) pressed.insert(item.id);
        if (const Touch* touch = item.kind == Kind::Move ? fingers_.at(item.id) : nullptr) {
            const float way = touch->getLocation().distance(item.at);
            // A way of 30 with three frames to come gives 10 now; the next call has 20 left for
            // two frames, which is 10 again.
            float step = way / static_cast<float>(framesOfPicture);
            // A finger that is lifted on its way keeps its pace to the end: a list glides on as fast as it was pushed.
            if (moving.contains(item.id) && isLifted(item.id)) step = std::max(step, touch->getDelta().length());
            if (step < way) {
                late.insert(item.id);
                // The copy that waits keeps the full target; only afterwards is this item cut to
                // its share.
                items_.push_back(item);
                item.at = touch->getLocation().lerp(item.at, step / way);
            }
            moving_.insert(item.id);
        }
        deliver(item);
    }
}

void InputQueue::deliver(const Item& item) {
    auto& input = InputDispatcher::get();
    switch (item.kind) {
        case Kind::KeyDown:
        case Kind::KeyUp:
            return deliverKey(item.id, item.kind == Kind::KeyDown);
        case Kind::Type:
            if (auto* receiver = TextInput::receiver()) receiver->insertText(item.text);
            return;
        case Kind::Scroll:
            return input.dispatch(MouseEvent::create(item.at, item.by));
        default:
            return deliverTouch(item);
    }
}

void InputQueue::deliverKey(int code, bool pressed) {
    auto* receiver = TextInput::receiver();
    const auto key = static_cast<KeyCode>(code);
    // While text is being entered the game gets no key events but Escape, so the back key keeps
    // working.
    if (!receiver || key == KeyCode::Escape) {
        const RefPtr<KeyEvent> event = KeyEvent::create(code, pressed);
        InputDispatcher::get().dispatch(event);
        if (event->isUsed()) Press::acted();
        // Stays set over several keys until takeUnusedBackKey() asks for it.
        backKeyUnused_ |= key == KeyCode::Escape && !pressed && !event->isUsed();
        return;
    }
    if (!pressed) return;
    if (key == KeyCode::Backspace) receiver->deleteBackward();
    if (key == KeyCode::Enter || key == KeyCode::KeypadEnter) receiver->insertText("\n");
}

void InputQueue::deliverTouch(const Item& item) {
    RefPtr<Touch> touch = fingers_.at(item.id);
    if ((item.kind == Kind::Press) == bool(touch.get())) return;  // pressed twice, or moved after a cancel
    auto phase = TouchEvent::Phase::Moved;
    if (item.kind == Kind::Press) {
        phase = TouchEvent::Phase::Began;
        touch = Touch::create(item.id, item.at);
        fingers_.insert(item.id, touch);
    } else {
        touch->moveTo(item.at);
    }
    if (item.kind == Kind::Release) {
        phase = TouchEvent::Phase::Ended;
        // The local reference keeps the touch for the dispatch below.
        fingers_.erase(item.id);
    }
    InputDispatcher::get().dispatch(TouchEvent::create(phase, touch));
}

void InputQueue::cancelTouches() {
    items_.clear();
    // The map is emptied before the first dispatch, so whatever the game does in answer can't
    // disturb the loop.
    for (auto& [finger, touch] : std::exchange(fingers_, {}))
        InputDispatcher::get().dispatch(TouchEvent::create(TouchEvent::Phase::Cancelled, touch));
}

}  // namespace engine
