#pragma once

#include "engine/scene/Label.h"
#include "engine/scene/Sprite.h"

namespace dreskel {

// A hand with a finger on the screen, and the word "Hold" above it. When it lifts its finger it says "Let go", and
// fades.
class HoldHand : public engine::Node {
public:
    static HoldHand* create();
    bool init() override;

    void press();
    void lift();
    void leave();  // for good

private:
    void moveFinger(float scale, float ringScale);
    void fadeTo(int opacity, float seconds);

    engine::Node* hand_ = nullptr;  // these three are children
    engine::Node* ring_ = nullptr;
    engine::Label* word_ = nullptr;
    bool presses_ = false;
    bool gone_ = false;
};

}  // namespace dreskel
