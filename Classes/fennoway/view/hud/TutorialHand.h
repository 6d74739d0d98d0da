#pragma once

#include "engine/scene/Sprite.h"
#include "shapes/view/BoardLayer.h"

namespace fennoway {

// The hand with the thimble, which shows a move over and over and draws a line behind it. It fades away with its owner.
class TutorialHand {
public:
    explicit TutorialHand(shapes::BoardLayer* board);
    ~TutorialHand();
    TutorialHand(const TutorialHand&) = delete;
    TutorialHand& operator=(const TutorialHand&) = delete;

    // In cells. The start is asked for each time, so the hand follows a shape that has been moved.
    void showHandMovement(std::function<engine::Vec2()> start, const engine::Vec2& target);
    void stop();

private:
    void drawTrail(const engine::Vec2& from, const engine::Vec2& to);

    shapes::BoardLayer* board_;
    engine::RefPtr<engine::Sprite> hand_;
};

}  // namespace fennoway
