#pragma once

#include "engine/scene/Label.h"

namespace wistomere {

// The panel for the narrator's words. Its lower half hangs into the top of the screen, and it glides in from the right.
class SpeechBubble : public engine::Node {
public:
    static SpeechBubble* createOffScreen(Node* stage);  // one visible width to the right of its place
    bool init() override;

    engine::Label* addText(const std::string& text);  // in two lines at most

    // For a bubble that no timeline moves.
    void say(const std::string& text, float seconds);  // 0: it stays
    void leave();

private:
    engine::Vec2 home_;  // off screen
};

}  // namespace wistomere
