#pragma once

#include "engine/math/Ease.h"
#include "engine/scene/Node.h"

#include <functional>
#include <vector>

namespace common {

// A hand that shows a beginner what a finger should do. It is hidden at first.
class PressingHand : public engine::Node {
public:
    // What becomes of the hand while its finger is off the screen.
    struct Lifted {
        engine::Vec2 by{};
        float scale = 1;  // larger when it is nearer to the eye
        engine::EaseType ease = engine::EaseType::SineInOut;
    };
    struct Press {  // seconds
        float down = 0.15f;
        float held = 0;
        float up = 0.15f;
        float pause = 0;
    };

    // Both pictures have their size, and the hand its place on the screen, where it presses. The ring, which shows the
    // touch, may be null.
    static PressingHand* create(engine::Node* hand, engine::Node* ring, const Lifted& lifted);

    void press(float seconds);  // until it is lifted
    void lift(float seconds);
    void repeat(const std::vector<Press>& presses, const std::function<void()>& onTouch = {});  // for ever
    void rest();                                                                                // at once, lifted

    void fadeTo(int opacity, float seconds);  // at 0 it is hidden, and rests
    void leave(float seconds);                // for good

private:
    void showTouch(bool touches);

    engine::Node* hand_ = nullptr;  // both are children
    engine::Node* ring_ = nullptr;
    Lifted lifted_;
    engine::Vec2 place_;  // of the hand when it presses
    float size_ = 1, ringSize_ = 1;
};

}  // namespace common
