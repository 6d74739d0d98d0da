#pragma once

#include "engine/scene/Label.h"
#include "engine/scene/Sprite.h"

namespace dreskel {

// A hand with a finger on the screen, and the word "Hold" above it; or one that lifts its finger, with "Let go".
class HoldHand : public engine::Node {
public:
    static HoldHand* create();
    bool init() override;

    void beckon();  // comes down, and again every two seconds, until it is hidden
    void press();
    void lift();
    void hide(float seconds = 0.1f);
    void praise();  // the word hops
    void leave();   // for good

private:
    bool appear(const char* word);  // false when it is there already
    void fadeTo(int opacity, float seconds);

    engine::Node* hand_ = nullptr;  // these three are children
    engine::Node* ring_ = nullptr;
    engine::Label* word_ = nullptr;
    std::string said_;  // empty while it is hidden
    bool gone_ = false;
};

}  // namespace dreskel
