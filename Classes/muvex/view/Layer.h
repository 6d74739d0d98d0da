#pragma once

#include "engine/scene/Layer.h"
#include "muvex/model/core/vars/AtomicRef.h"
#include "muvex/view/widgets/Button.h"

#include <vector>

namespace engine {
class Texture;
}

namespace muvex {

// A full-screen layer with buttons on it: the base of menus, pause and selection screens and of the gameplay scene.
class Layer : public engine::Layer {
public:
    bool init() override;

    Button* addButton(Button* button);  // above everything with a z-order below 99
    void removeButton(Button* button);
    void showButtons(bool shown);           // all of them; hidden ones take no touches
    void dimLayer(engine::Texture* shade);  // fades the picture in behind the layer's children

private:
    void updateButtons(float dt);

    std::vector<AtomicRef<Button*>> buttons_;
};

// Shown over a running game: pause, game over, settings, selections.
class GameplayLayer : public Layer {};

// The base of menu screens.
class MenuScene : public Layer {};

}  // namespace muvex
