#pragma once

#include "wistomere/model/Display.h"

namespace wistomere {

// The panel for the narrator's words. Its lower half hangs into the top of the screen, and it glides in from the right.
class SpeechBubble : public Display::Bubble {
public:
    static SpeechBubble* createOffScreen(Node* stage);  // one visible width to the right of its place
    bool init() override;

    engine::Label* addText(const std::string& text) override;
    void say(const std::string& text, float seconds) override;
    void leave() override;

private:
    engine::Vec2 home_;  // off screen
};

}  // namespace wistomere
