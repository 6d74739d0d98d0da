#pragma once

#include "engine/scene/Layer.h"

namespace sklenta::view {

// "GAME OVER" on a dark cover, which the next touch clears away. Add it to the scene.
class GameOverLayer : public engine::Layer {
public:
    static GameOverLayer* create();

private:
    void showTexts(std::function<void()> onTouch);
};

}  // namespace sklenta::view
