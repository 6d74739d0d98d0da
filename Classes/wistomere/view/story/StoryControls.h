#pragma once

#include "engine/scene/Sprite.h"
#include "wistomere/model/Display.h"

#include <functional>

namespace wistomere {

// What rises from the bottom edge while a finger is on the story: at first the hint that it can be dragged, later the
// pause button.
class StoryControls : public Display::Controls {
public:
    static StoryControls* createDragHint();
    static StoryControls* createPauseButton(std::function<void()> onClick);

    void rise() override;
    void leave(float delay) override;
    void showPaused(bool paused) override;

private:
    static StoryControls* createBelowScreen(int z);

    engine::Sprite* pauseButton_ = nullptr;
};

}  // namespace wistomere
