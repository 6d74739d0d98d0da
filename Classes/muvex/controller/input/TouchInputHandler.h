#pragma once

#include "engine/math/Vec2.h"
#include "muvex/controller/input/GameplayInputHandler.h"
#include "muvex/model/core/vars/AtomicRef.h"

namespace muvex {

// A place for a game's own jump control.
class PlayerJumpController : public engine::Ref {
public:
    void beginJump() {}
    void endJump() {}
    void onTimerTick() {}
};

// Remembers where one finger went and tells swipes. It registers no listener: the game passes on
// its touches, with locations in design units.
class TouchInputHandler : public GameplayInputHandler {
public:
    void init() override;
    void reloadState() override;

    virtual void onTouchEnd(const engine::Vec2& location) { touchEnd_ = location; }
    virtual void onTouchBegin(const engine::Vec2& location) { touchBegin_ = location; }
    virtual void onTouchMove(const engine::Vec2& location) { touchMove_ = location; }
    virtual void beginJump();
    virtual void endJump() {}
    void onTap(engine::Ref*) {}

    engine::Vec2 getTouchBeginEndDelta() const { return touchEnd_ - touchBegin_; }
    engine::Vec2 getTouchBeginMoveDelta() const { return touchMove_ - touchBegin_; }

    // True once for each press that moved further than 8 units.
    bool didSwipeOccur();

protected:
    float jumpStartTick_ = 0;  // milliseconds
    engine::Vec2 touchBegin_;
    engine::Vec2 touchEnd_;
    engine::Vec2 touchMove_;
    bool swipePending_ = false;
    AtomicRef<PlayerJumpController*> jumpController_;
};

// For games steered with buttons on the screen.
class ButtonInputHandler : public TouchInputHandler {
public:
    void onMoveLeft() {}
    void onMoveRight() {}
    void onMoveUp() {}
};

// For games steered by tilting: a touch is a jump.
class TiltInputHandler : public TouchInputHandler {
public:
    void onTouchBegin(const engine::Vec2& location) override;
    void onTouchEnd(const engine::Vec2& location) override;
    void onAccelerate(engine::Ref*) {}
};

}  // namespace muvex
