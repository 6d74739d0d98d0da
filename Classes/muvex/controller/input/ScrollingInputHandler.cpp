/*
 * Remembers the cursor from mouse moves and hands wheel events to a callback. Zooming is one such
 * callback: it scales the scene, then shifts it.
 */
#include "muvex/controller/input/ScrollingInputHandler.h"

#include "muvex/model/state/GameplaySession.h"
#include "muvex/view/GameplayScene.h"

namespace muvex {

void ScrollingInputHandler::createMouseScrollListener(const std::function<void(engine::MouseEvent*)>& onScroll) {
    auto* listener = engine::MouseListener::create();
    listener->onMouseScroll = onScroll;
    listener->onMouseMove = [this](engine::MouseEvent* event) { mousePosition_ = event->getCursor(); };
    listeners_.add(listener);
}

void ScrollingInputHandler::createMouseSceneMoveScrollListener() {
    createMouseScrollListener([this](engine::MouseEvent* event) {
        const float amount = event->getScrollY();
        if (amount != 1 && amount != -1) return;

        // The point under the cursor stays there.
        auto* scene = GameplaySession::getInstance()->getScene();
        const engine::Vec2 anchor = scene->convertToNodeSpace(mousePosition_);
        // The factors are reciprocal (0.8 × 1.25 = 1), so one step each way restores the scale.
        scene->setScale(scene->getScale() * (amount == 1 ? 0.8f : 1.25f));
        // If scaling took the anchor from x = 100 to x = 80, this moves the scene by 20.
        scene->setPosition(scene->getPosition() + mousePosition_ - scene->convertToWorldSpace(anchor));
    });
}

}  // namespace muvex
