/*
 * Registers a key listener without callbacks on the scene of the current session; without a
 * session or scene, init still succeeds and registers nothing.
 */
#include "muvex/utils/ConfigConsoleListener.h"

#include "engine/input/InputDispatcher.h"
#include "muvex/model/state/GameplaySession.h"
#include "muvex/view/GameplayScene.h"

namespace muvex {

bool ConfigConsoleListener::init() {
    if (!Sprite::init()) return false;
    auto* session = GameplaySession::getInstance();
    if (session && session->getScene()) {
        engine::InputDispatcher::get().add(engine::KeyListener::create(), session->getScene());
    }
    return true;
}

}  // namespace muvex
