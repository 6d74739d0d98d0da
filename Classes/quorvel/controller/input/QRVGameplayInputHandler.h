#pragma once

#include "engine/base/Containers.h"
#include "engine/input/InputListener.h"
#include "engine/math/Vec2.h"
#include "muvex/model/core/vars/AtomicRef.h"

#include <cstdint>

namespace quorvel {

class RotationHintFeedback;
class TouchFeedback;

// Turns the path of one finger into moves: sideways it steps the falling set cell by cell, up or down it arms a drop
// that happens when the finger lifts. Of several fingers the one that came down last leads, but an armed drop comes
// first.
class QRVGameplayInputHandler : public engine::Ref {
public:
    QRVGameplayInputHandler();
    ~QRVGameplayInputHandler() override;

    virtual void initHandler();
    virtual void destroyHandler();  // a touch under way ends without a move

    virtual bool isEnabled() const { return enabled_; }
    virtual void setEnabled(bool enabled);
    virtual void setSwipeEnabled(bool enabled) { swipeEnabled_ = enabled; }            // drops
    virtual void setHorizontalEnabled(bool enabled) { horizontalEnabled_ = enabled; }  // steps
    void setSnapHorizontalMovement(bool snap) { snapHorizontal_ = snap; }  // the next step takes twice the way
    void takeOverFrom(const QRVGameplayInputHandler& old);                 // those three
    void showAnimateDrop(float seconds);                                   // shows how a drop looks

    // How high on the screen the player steps, 0 to 1; 0 before the first step.
    float getSmoothedHeight() const { return smoothedHeight_; }

private:
    // Gray blocks right beside the falling set, in its own frame.
    struct Walls {
        bool left = false;
        bool right = false;
        bool any() const { return left || right; }
    };

    bool onTouchBegan(engine::Touch* touch);
    void lead(engine::Touch* touch);
    void onTouchMoved(engine::Touch* touch);
    void onTouchEnded(engine::Touch* touch);  // null: the touch was taken away
    void lean(const engine::Vec2& finger);
    void step(bool right);
    void dragUpOrDown(const engine::Vec2& finger, float stepDistance, const Walls& walls);
    void disarm(const engine::Vec2& finger);
    static Walls findWalls();

    bool enabled_ = false;
    bool swipeEnabled_ = true;
    bool horizontalEnabled_ = true;
    bool snapHorizontal_ = false;
    muvex::AtomicRef<engine::Touch*> touch_;  // the one that leads
    muvex::AtomicRef<engine::Touch*> next_;   // has come down while the other is about to drop
    bool touching_ = false;
    bool stepped_ = false;    // sideways, in this drag
    bool steered_ = false;    // the same, but for steps while a set fell, which move nothing
    bool turned_ = false;     // round a corner: no drop before the next touch, or the next step sideways
    bool armed_ = false;      // a drop happens when the finger lifts; sideways it moves nothing until it comes back
    float stepDistance_ = 0;  // units
    float smoothedHeight_ = 0;
    std::int64_t lastRotationStart_ = 0;  // milliseconds
    // Where the finger was, from the corner of the visible screen.
    engine::Vec2 start_;
    engine::Vec2 anchor_;  // the next step or drop is measured from here
    engine::Vec2 lastStep_;
    muvex::AtomicRef<engine::TouchListener*> touchListener_;
    muvex::AtomicRef<TouchFeedback*> touchFeedback_;
    muvex::AtomicRef<RotationHintFeedback*> rotationHintFeedback_;
};

}  // namespace quorvel
