#include "muvex/controller/input/BackKey.h"

#include "engine/input/InputDispatcher.h"
#include "engine/scene/Node.h"

#include <utility>

namespace muvex::backkey {

using namespace engine;

namespace {

constexpr const char* TURNED_AWAY = "turned away";

bool isShown(const Node* node) {
    while (node && node->isVisible()) node = node->getParent();
    return !node;
}

// The first one from the front that is shown takes the event for itself.
std::function<void(Event*)> ifShown(Node* node, std::function<void()> act) {
    return [node, act = std::move(act)](Event* event) {
        if (!isShown(node)) return;
        event->stopPropagation();
        act();
    };
}

void onKey(Node* node, std::function<void()> act) {
    KeyListener* keys = KeyListener::create();
    keys->onKeyReleased = [take = ifShown(node, std::move(act))](int key, Event* event) {
        if (key == static_cast<int>(KeyCode::Escape)) take(event);
    };
    InputDispatcher::get().add(keys, node);
}

void onTurningAway(Node* node, std::function<void()> act) {
    InputDispatcher::get().add(CustomListener::create(TURNED_AWAY, ifShown(node, std::move(act))), node);
}

}  // namespace

void closes(Node* panel, std::function<void()> close, std::function<void()> whenTurnedAway) {
    onKey(panel, std::move(close));
    onTurningAway(panel, std::move(whenTurnedAway));
}

void waits(Node* cover) { onKey(cover, [] {}); }

void pauses(Node* play, std::function<void()> openPause) {
    onKey(play, openPause);
    onTurningAway(play, std::move(openPause));
}

void turnAway() { InputDispatcher::get().dispatchCustom(TURNED_AWAY); }

}  // namespace muvex::backkey
