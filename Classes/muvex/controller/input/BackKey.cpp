/*
 * Lets nodes answer the back key, with one listener for each call, built in onKey(). It acts on
 * the release of Escape, and only while its node is shown. The public functions differ in what
 * follows: the event is stopped or blocked, and a callback may run as well.
 */
#include "muvex/controller/input/BackKey.h"

#include "engine/input/InputDispatcher.h"
#include "engine/scene/Node.h"

#include <utility>

namespace muvex::backkey {

using namespace engine;

namespace {

// Climbs through the parents, so a visible node inside a hidden one counts as hidden. A null node
// counts as shown.
bool isShown(const Node* node) {
    while (node && node->isVisible()) node = node->getParent();
    return !node;
}

// The first one from the front that is shown takes the key for itself.
void onKey(Node* node, std::function<void(KeyEvent*)> take) {
    KeyListener* keys = KeyListener::create();
    keys->onKeyReleased = [node, take = std::move(take)](int key, Event* event) {
        if (key == static_cast<int>(KeyCode::Escape) && isShown(node)) take(static_cast<KeyEvent*>(event));
    };
    InputDispatcher::get().add(keys, node);
}

void answer(Node* node, std::function<void()> act) {
    onKey(node, [act = std::move(act)](KeyEvent* event) {
        event->stopPropagation();
        act();
    });
}

}  // namespace

void closes(Node* panel, std::function<void()> close) { answer(panel, std::move(close)); }

void pauses(Node* play, std::function<bool()> openPause) {
    onKey(play, [openPause = std::move(openPause)](KeyEvent* event) {
        openPause() ? event->stopPropagation() : event->block();
    });
}

void waits(Node* cover) {
    onKey(cover, [](KeyEvent* event) { event->stopPropagation(); });
}

void ignores(Node* screen) {
    onKey(screen, [](KeyEvent* event) { event->block(); });
}

}  // namespace muvex::backkey
