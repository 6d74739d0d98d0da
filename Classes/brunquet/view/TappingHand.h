#pragma once

#include "engine/scene/Node.h"

namespace brunquet::view {

// A hand that taps the screen, again and again: do the same, anywhere.
class TappingHand : public engine::Node {
public:
    // Of its fingertip, in fractions of the screen: below all that the bird may fly through.
    static constexpr engine::Vec2 PLACE{0.62f, 0.19f};

    static TappingHand* create();  // not shown yet
    bool init() override;

    void beckon(int taps = 1);  // in quick succession, and again after a while
    void rest();                // it fades, and can come back
    void leave();               // for good

private:
    void fadeTo(int opacity);

    engine::Node* hand_ = nullptr;  // both are children
    engine::Node* ring_ = nullptr;
    bool beckons_ = false;
};

}  // namespace brunquet::view
