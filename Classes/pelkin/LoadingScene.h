#pragma once

#include "engine/math/Color.h"
#include "engine/math/Vec2.h"
#include "engine/scene/Layer.h"

#include <functional>
#include <string>
#include <vector>

namespace muvex {
class Cancellable;
}

namespace pelkin {

// The first thing that most games show: a backdrop and a moving figure while the pictures load. A white wipe then hands
// over to the game. Games also use its covers to change screens and to show panels.
class LoadingScene : public engine::Layer {
public:
    // Colours are 0xRRGGBB: A above, B below. Add it to the first scene; onLoaded builds the game's first screen.
    static LoadingScene* create(std::function<void()> onLoaded, int colorA, int colorB, bool showBackgroundEffect);

    // Covers the screen with a wipe along the direction, removes oldNode (may be null), calls fn and clears again. A
    // duration of 0 means 0.8 s.
    static void transitionOutAndCallFunc(engine::Node* oldNode, std::function<void()> fn, float duration,
                                         const engine::ColorRgb& color, const engine::Vec2& direction);

    // Covers the parent, or the whole scene when it is null. Once covered, `build` puts a panel on the cover;
    // cancelling the handle that it gets clears both away.
    static void fade(std::function<void(engine::Node* cover, muvex::Cancellable* handle)> build, float duration,
                     const engine::ColorRgba& color, engine::Node* parent,
                     std::function<void(engine::Node* cover)> onCreated = nullptr);

    static bool isTransitioning();  // a cover lies on the whole scene

    // Further sprite sheets, with a moving figure meanwhile.
    static void loadSpritesheets(const std::vector<std::string>& names, std::function<void()> onLoaded);
    static void loadSecondarySpritesheet(std::function<void()> onLoaded);  // loaded once

    using Layer::init;
    virtual bool init(int colorA, int colorB, bool showBackgroundEffect);
    virtual void loadSpritesheet();
    virtual void start();

private:
    std::function<void()> onLoaded_;
};

}  // namespace pelkin
