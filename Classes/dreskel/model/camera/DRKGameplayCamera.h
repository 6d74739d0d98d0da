#pragma once

#include "engine/math/Vec2.h"
#include "muvex/view/GameplayCamera.h"

namespace dreskel {

// Moves, zooms and turns the picture of the world. Each call goes a part of the way, so one call a frame is smooth.
class DRKGameplayCamera : public muvex::GameplayCamera {
public:
    void bootstrap() override {}

    void setPosition(const engine::Vec2& target);  // a fifth of the way to having it in the middle
    void setScale(float scale);                    // an eighth of the way
    void setRotation(float degrees);               // a sixteenth of the short way
    void easeRotationTo(float degrees);            // all the way, in a quarter of a second

    engine::Vec2 getPositionDelta() const { return currentCenter_ - previousCenter_; }  // the last move

private:
    engine::Vec2 previousCenter_;
    engine::Vec2 currentCenter_;
};

}  // namespace dreskel
