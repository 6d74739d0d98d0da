#pragma once

#include "brunquet/view/TappingHand.h"

namespace brunquet::controller {

// All that there is to learn: to flap, and to flap again in the air. A hand shows it at the start, and wherever the
// bird gets no further for long.
class FlapLesson {
public:
    static constexpr float LONG = 6;  // seconds

    void begin(engine::Node* scene, float handAfter);  // seconds
    void update(float dt, float way);                  // how far the bird has come, in units
    void flapped();
    void hideHand(float seconds);
    void end();

private:
    engine::RefPtr<view::TappingHand> hand_;  // null before and after
    float handIn_ = 0;
    float farthest_ = -1;
    float sinceFlap_ = 0;
    int flaps_ = 0;  // that the hand has seen
};

}  // namespace brunquet::controller
