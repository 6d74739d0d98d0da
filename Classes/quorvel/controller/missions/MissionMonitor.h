#pragma once

#include "engine/base/RefPtr.h"
#include "engine/scene/Node.h"

namespace quorvel {

// Moves the view a little while a set of missions runs.
class MissionMonitor : public engine::Node {
public:
    virtual void activate() {}
    virtual void deactivate() {}
};

// Knows how far the view should lean. Each push counts less the farther it leans already.
class ShiftMonitor : public MissionMonitor {
public:
    void increaseTargetPosX() { target_.x += 8 - target_.x / 8; }
    void decreaseTargetPosX() { target_.x -= target_.x / 8 + 8; }
    void increaseTargetPosY() { target_.y -= target_.y / 8 + 8; }

protected:
    engine::Vec2 target_;
};

// Eases a node towards the target offset, which fades.
class BoardShiftMonitor : public ShiftMonitor {
public:
    explicit BoardShiftMonitor(engine::Node* node) : base_(node->getPosition()), node_(node) {}
    void update(float dt) override;

private:
    const engine::Vec2 base_;
    engine::RefPtr<engine::Node> node_;
};

// Only keeps its offset, and whether the player touches the screen.
class FollowZoomShiftMonitor : public ShiftMonitor {
public:
    void onTouchBegin() { touching_ = true; }
    void onTouchEnd() { touching_ = false; }
    bool isTouching() const { return touching_; }
    void onTouchMove() {}
    void onSwipeUp() {}
    void setEmittionColor(const engine::ColorRgb&) {}
    void updateScale() {}

private:
    bool touching_ = false;
};

// Shrinks a node for a while.
class ZoomOut : public MissionMonitor {
public:
    explicit ZoomOut(engine::Node* node) : node_(node) {}
    void increaseTargetScale() { target_ -= (target_ - 0.75f) / 8; }  // smaller, down to three quarters
    void update(float dt) override;

private:
    float target_ = 1;
    engine::RefPtr<engine::Node> node_;
};

}  // namespace quorvel
