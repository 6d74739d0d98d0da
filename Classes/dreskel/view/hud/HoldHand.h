#pragma once

#include "engine/scene/Label.h"
#include "engine/scene/Sprite.h"

namespace dreskel {

// A hand with a finger on the screen, and the word "Hold" above it.
class HoldHand : public engine::Node {
public:
    static HoldHand* create();
    bool init() override;

    void beckon();  // comes down, and again every two seconds, until it is shown or hidden
    void show();    // pressed
    void hide(float seconds = 0.1f);
    void praise();  // the word hops
    void leave();   // for good

private:
    void settle();  // as it lies when it is pressed
    void fadeTo(int opacity, float seconds);

    engine::Node* hand_ = nullptr;  // these three are children
    engine::Node* ring_ = nullptr;
    engine::Label* word_ = nullptr;
    bool shown_ = false;
    bool gone_ = false;
};

}  // namespace dreskel
