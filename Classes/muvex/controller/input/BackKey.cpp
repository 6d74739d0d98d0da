#include "muvex/controller/input/BackKey.h"

#include "engine/input/InputDispatcher.h"
#include "engine/scene/Node.h"

#include <utility>

namespace muvex::backkey {

using namespace engine;

namespace {

bool isShown(const Node* node) {
    while (node && node->isVisible()) node = node->getParent();
    return !node;
}

// The first one from the front that is shown takes the key for itself.
void onKey(Node* node, std::function<void()> act) {
    KeyListener* keys = KeyListener::create();
    keys->onKeyReleased = [node, act = std::move(act)](int key, Event* event) {
        if (key != static_cast<int>(KeyCode::Escape) || !isShown(node)) return;
        event->stopPropagation();
        act();
    };
    InputDispatcher::get().add(keys, node);
}

}  // namespace

void closes(Node* panel, std::function<void()> close) { onKey(panel, std::move(close)); }
void waits(Node* cover) {
    onKey(cover, [] {});
}
void pauses(Node* play, std::function<void()> openPause) { onKey(play, std::move(openPause)); }

}  // namespace muvex::backkey
