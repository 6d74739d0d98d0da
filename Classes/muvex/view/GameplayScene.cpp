/*
 * Sets up a layer for play and passes input listeners on to the engine's dispatcher. Both init()
 * variants first run the base layer's setup, which starts its button updates and touches, and
 * finish in init_(). The variant with a colour adds its ground in between.
 */
#include "muvex/view/GameplayScene.h"

#include "engine/base/Clock.h"
#include "engine/input/InputDispatcher.h"
#include "muvex/utils/render/positionhelper.h"
#include "muvex/utils/render/primitivehelper.h"
#include "muvex/utils/render/view.h"

#include <cstdlib>

namespace muvex {

bool GameplayScene::init() {
    Layer::init();
    init_();
    return true;
}

bool GameplayScene::init(engine::ColorRgba background) {
    Layer::init();
    engine::Rect ground = view::getVisibleRect(true);  // it reaches under the notch
    recthelper::addPadding(1, ground);
    // At z-order -1 the ground is drawn before children that have the default order 0.
    primitivehelper::newprimitive()
        ->fillcolor(engine::ColorRgbaF(background))
        ->drawfillsquare(ground)
        ->zorder(-1)
        ->add(this);
    init_();
    return true;
}

void GameplayScene::init_() {
    std::srand(static_cast<unsigned>(engine::Clock::date()));
    setKeyboardEnabled(true);
}

// Starting through the session takes the variant without a coloured ground.
void GameplayScene::bootstrap() { init(); }

void GameplayScene::registerListener(engine::InputListener* listener, engine::Node* node) {
    auto& input = engine::InputDispatcher::get();
    if (node) {
        input.add(listener, node);
    } else {
        input.add(listener, 1);
    }
}

void GameplayScene::unregisterListener(engine::InputListener* listener) {
    engine::InputDispatcher::get().remove(listener);
}

void GameplayScene::unregisterListeners(engine::Node* node) { engine::InputDispatcher::get().removeAllOf(node); }

}  // namespace muvex
