/*
 * Sizes a node to the whole design area and tells the input whether it wants keys, once for each
 * change of the switch.
 */
#include "engine/scene/Layer.h"

#include "engine/render/Screen.h"

namespace engine {

Layer* Layer::create() {
    auto* layer = new Layer;
    return created(layer, layer->init());
}

Layer::Layer() {
    setCornerPlaced(true);
    setAnchorPoint({0.5f, 0.5f});
}

bool Layer::init() {
    setContentSize(Screen::get().designSize);
    return Node::init();
}

void Layer::setKeyboardEnabled(bool on) {
    if (on == keyboardEnabled_) return;
    keyboardEnabled_ = on;
    // Without an input the switch is still remembered.
    if (auto* input = Current::input()) input->setKeysWanted(this, on);
}

}  // namespace engine
