/*
 * Turns a touch anywhere into a plain callback. The variants build on each other: hearTouches()
 * adds the listener, takeTouches() makes it swallow, and the others make sure that one touch is
 * enough.
 */
#include "common/view/screens/AnyTouch.h"

#include "common/view/OnStage.h"
#include "engine/input/InputDispatcher.h"
#include "muvex/controller/input/BackKey.h"

#include <memory>
#include <utility>

namespace common {

engine::TouchListener* hearTouches(engine::Node* node, std::function<void()> onTouch) {
    auto* listener = engine::TouchListener::create();
    listener->onTouchBegan = [onTouch = std::move(onTouch)](engine::Touch*, engine::Event*) {
        onTouch();
        return true;
    };
    engine::InputDispatcher::get().add(listener, node);
    return listener;
}

void takeTouches(engine::Node* node, std::function<void()> onTouch) {
    hearTouches(node, std::move(onTouch))->setSwallowTouches(true);
}

void onFirstTouch(engine::Node* node, std::function<void()> onTouch) {
    const auto once = std::make_shared<std::function<void()>>(std::move(onTouch));  // the callback is called as a copy
    // The function is taken out before it is called, so a touch that arrives during the call finds
    // it empty.
    takeTouches(node, [once] {
        if (*once) std::exchange(*once, nullptr)();
    });
}

void clearsAway(engine::Node* cover, std::function<void()> clear) {
    const auto leave = [cover, clear = std::move(clear)] {
        // Input stops before clear() runs, so touch and back key can't both clear the cover.
        stopInput(cover);
        clear();
    };
    takeTouches(cover, leave);
    muvex::backkey::closes(cover, leave);
}

}  // namespace common
