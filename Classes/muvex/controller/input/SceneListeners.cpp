/*
 * Registers listeners with the current session's scene and takes them all back at once, from that
 * scene or, when there is none, straight from the dispatcher.
 */
#include "muvex/controller/input/SceneListeners.h"

#include "engine/input/InputDispatcher.h"
#include "muvex/model/state/GameplaySession.h"
#include "muvex/view/GameplayScene.h"

namespace muvex {

void SceneListeners::add(engine::InputListener* listener, engine::Node* node) {
    listeners_.emplace_back(listener);
    GameplaySession::getInstance()->getScene()->registerListener(listener, node);
}

void SceneListeners::removeAll() {
    auto* session = GameplaySession::getInstance();
    auto* scene = session ? session->getScene() : nullptr;
    // The list is emptied first, so a second call finds nothing to remove.
    for (auto& listener : std::exchange(listeners_, {})) {
        if (scene) {
            scene->unregisterListener(listener);
        } else {
            engine::InputDispatcher::get().remove(listener);
        }
    }
}

}  // namespace muvex
