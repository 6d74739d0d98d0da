#pragma once

#include "common/view/PressingHand.h"

namespace brunquet::controller {

// All that there is to learn: to flap, and to flap again in the air. A hand shows it at the start, and wherever the
// bird gets no further for long.
class FlapLesson {
public:
    void begin(engine::Node* scene);
    void update(float dt, float way);  // how far the bird has come, in units
    void flapped();
    void end();

private:
    void showHand();
    void hideHand();  // for long

    engine::RefPtr<common::PressingHand> hand_;  // null before and after
    bool beckons_ = false;
    float handIn_ = 0;  // seconds
    float farthest_ = -1;
    float sinceFlap_ = 0;
    int flaps_ = 0;  // that the hand has seen
};

}  // namespace brunquet::controller
