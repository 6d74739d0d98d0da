#pragma once

#include "brunquet/model/shapes/Shape.h"
#include "brunquet/view/TappingHand.h"

namespace brunquet::controller {

// The one thing to learn: a hand taps until the player does the same, and again when the bird stays on its first step
// for long.
class FlapLesson {
public:
    static constexpr float LONG = 6;  // seconds

    void begin(engine::Node* scene, const model::Shape* bird, float handAfter);  // seconds
    void update(float dt);
    void flapped();
    void hideHand(float seconds);
    void end();

private:
    engine::RefPtr<view::TappingHand> hand_;  // null once the lesson is over
    const model::Shape* bird_ = nullptr;
    float step_ = 0;  // its height
    float handIn_ = 0;
    int flaps_ = 0;
};

}  // namespace brunquet::controller
