#pragma once

#include "engine/math/Color.h"
#include "engine/math/Vec2.h"
#include "engine/scene/Layer.h"
#include "pelkin/BackgroundEffect.h"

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
    struct Settings {
        int colorA = 0x2892C9;  // 0xRRGGBB, above
        int colorB = 0x02B6B4;  // below
        bool opaque = false;    // else the upper colour is a faint tint on white
        bool showBackgroundEffect = true;
        BackgroundEffect::Grid tiles = {};
        std::vector<std::string> sheets = {"spritesheet/block0"};  // without ".png" and ".plist"
        std::vector<std::string> languages = {"fr", "en"};         // English serves all others; none: no texts are read
    };

    static constexpr int FIGURE_COLOR = 0x455967;

    // Add it to the first scene; onLoaded builds the game's first screen.
    static LoadingScene* create(std::function<void()> onLoaded, const Settings& settings);
    static LoadingScene* create(std::function<void()> onLoaded, int colorA, int colorB, bool showBackgroundEffect);

    // Covers the screen with a wipe along the direction, removes oldNode (may be null), calls fn and clears again. A
    // duration of 0 means 0.8 s. Whatever has happened meanwhile, fn is called: screens use `leave`, or hand in
    // common::whileOnStage.
    static void transitionOutAndCallFunc(engine::Node* oldNode, std::function<void()> fn, float duration = 0,
                                         const engine::ColorRgb& color = engine::ColorRgb::WHITE,
                                         const engine::Vec2& direction = {1, 0});

    // The wipe with which a screen gives way to the next. From now on the screen takes no input, and asking again does
    // nothing. `then` may capture the screen: it is called just after that was removed, and not at all when something
    // else has taken it off the stage first.
    static void leave(engine::Node* screen, std::function<void()> then, float duration = 0,
                      const engine::ColorRgb& color = engine::ColorRgb::WHITE, const engine::Vec2& direction = {1, 0});

    // Covers the parent, or the whole scene when it is null. Once covered, `build` puts a panel on the cover;
    // cancelling the handle that it gets clears both away.
    static void fade(std::function<void(engine::Node* cover, muvex::Cancellable* handle)> build, float duration,
                     const engine::ColorRgba& color, engine::Node* parent,
                     std::function<void(engine::Node* cover)> onCreated = nullptr);

    static bool isTransitioning();  // a cover lies on the whole scene

    // Further sprite sheets, with a moving figure meanwhile.
    static void loadSpritesheets(const std::vector<std::string>& names, std::function<void()> onLoaded);
    static void loadSecondarySpritesheet(std::function<void()> onLoaded, int figureColor = FIGURE_COLOR);  // once
    static void forgetSecondarySpritesheet();  // when the game ends

    using Layer::init;
    virtual bool init(const Settings& settings);
    virtual void loadSpritesheet();
    virtual void start();

private:
    Settings settings_;
    std::function<void()> onLoaded_;
};

}  // namespace pelkin
