/*
 * Keeps a list of buttons beside the node tree and updates them from one scheduled callback.
 * addButton() and removeButton() change list and tree together, and a subclass that overrides
 * init() has to call this one, or its buttons get no updates.
 */
#include "muvex/view/Layer.h"

#include "engine/scene/Sprite.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/view/widgets/Button.h"

#include <algorithm>

namespace muvex {

bool Layer::init() {
    engine::Layer::init();
    schedule("buttons", [this](float dt) { updateButtons(dt); });
    setTouchEnabled(true);
    return true;
}

void Layer::updateButtons(float dt) {
    const auto present = buttons_;  // a button may remove itself
    for (const auto& button : present) button->update(dt);
}

Button* Layer::addButton(Button* button) {
    buttons_.emplace_back(button);
    // A button that already has a parent stays there and is only added to the list.
    if (!button->getParent()) addChild(button, 99);
    return button;
}

void Layer::removeButton(Button* button) {
    // The list may hold the last reference, and removeChild() still needs the button after the
    // erase.
    const AtomicRef<Button*> alive = button;
    const auto found = std::find(buttons_.begin(), buttons_.end(), button);
    if (found != buttons_.end()) buttons_.erase(found);
    removeChild(button);
}

void Layer::showButtons(bool shown) {
    for (const auto& button : buttons_) {
        button->disabled = !shown;
        button->setVisible(shown);
    }
}

void Layer::dimLayer(engine::Texture* shade) {
    auto* sprite = engine::Sprite::createWithTexture(shade);
    sprite->setOpacity(0);
    actionhelper::newaction()->fadein(0.5f)->run(sprite);
    addChild(sprite, 0);
}

}  // namespace muvex
