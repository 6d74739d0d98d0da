#pragma once

#include "engine/scene/Sprite.h"

#include <functional>

namespace wistomere {

// What rises from the bottom edge while a finger is on the story: at first the hint that it can be dragged, later the
// pause button.
class StoryControls : public engine::Node {
public:
    static StoryControls* createDragHint();
    static StoryControls* createPauseButton(std::function<void()> onClick);

    void rise();
    void leave(float delay);  // sinks, and removes itself
    void showPaused(bool paused);

private:
    static StoryControls* createBelowScreen(int z);

    engine::Sprite* pauseButton_ = nullptr;
};

}  // namespace wistomere
