#pragma once

#include "engine/scene/Layer.h"

namespace sklenta::view {

// "GAME OVER" on a dark cover, with score and best. The next touch or the back key clears it away. Add it to the scene.
class GameOverLayer : public engine::Layer {
public:
    struct Values {
        int score = 0;
        int best = 0;
        bool record = false;  // the best is new
    };
    static GameOverLayer* create(const Values& values, std::function<void()> onLeave);

private:
    void showTexts(const Values& values, std::function<void()> onLeave);
};

}  // namespace sklenta::view
