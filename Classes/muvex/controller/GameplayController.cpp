/*
 * Holds input handlers, initialising each as it is added and destroying them all together.
 */
#include "muvex/controller/GameplayController.h"

#include "muvex/controller/input/TouchInputHandler.h"

namespace muvex {

GameplayController::~GameplayController() { destroyAllInputHandlers(); }

void GameplayController::bootstrap() { addInputHandler(autoreleased(new TouchInputHandler)); }

void GameplayController::addInputHandler(GameplayInputHandler* handler) {
    inputHandlers_.emplace_back(handler);
    handler->init();
}

void GameplayController::destroyAllInputHandlers() {
    // The member list is emptied before the loop, so a destroy() that calls back here finds no
    // handler to end twice.
    auto handlers = std::move(inputHandlers_);
    inputHandlers_.clear();
    for (auto& handler : handlers) handler->destroy();
}

}  // namespace muvex
