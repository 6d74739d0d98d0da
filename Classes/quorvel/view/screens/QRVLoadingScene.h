#pragma once

#include "engine/scene/Layer.h"

#include <functional>

namespace quorvel {

// The first thing the player sees: a turning pattern and a loading animation, while the game's services start and its
// pictures are read. Then a wipe covers the screen, the game begins behind it, and this layer goes.
class QRVLoadingScene : public engine::Layer {
public:
    static QRVLoadingScene* create(std::function<void()> onLoaded);
    bool init() override;

    virtual void loadSpritesheet();
    virtual void start();

    // The pictures that only menus and chapters need: read when they are first asked for. Calls back at once when they
    // are there.
    static void loadSecondarySpritesheet(std::function<void()> onLoaded);

private:
    std::function<void()> onLoaded_;
};

}  // namespace quorvel
