/*
 * Adds each step of the finger to the position of the session's scene, unless the space key has
 * switched that off. The session and its scene must exist before init(), which keeps the scene's
 * pointer for later moves.
 */
#include "muvex/controller/input/DraggingInputHandler.h"

#include "muvex/model/state/GameplaySession.h"
#include "muvex/view/GameplayScene.h"

namespace muvex {

void DraggingInputHandler::init() {
    auto* scene = GameplaySession::getInstance()->getScene();

    auto* touches = engine::TouchListener::create();
    touches->onTouchBegan = [this](engine::Touch* touch, engine::Event*) {
        lastTouch_ = touch->getLocation();
        return true;
    };
    touches->onTouchMoved = [this, scene](engine::Touch* touch, engine::Event*) {
        const engine::Vec2 location = touch->getLocation();
        if (dragEnabled_) scene->setPosition(scene->getPosition() + location - lastTouch_);
        // Updated while dragging is off too, or the scene would leap by the missed distance once
        // it is switched on during a touch.
        lastTouch_ = location;
    };
    listeners_.add(touches, scene);

    auto* keys = engine::KeyListener::create();
    keys->onKeyPressed = [this](int key, engine::Event*) {
        if (key == static_cast<int>(engine::KeyCode::Space)) dragEnabled_ = !dragEnabled_;
    };
    listeners_.add(keys);
}

}  // namespace muvex
