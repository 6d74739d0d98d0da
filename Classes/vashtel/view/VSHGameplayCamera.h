#pragma once

#include "muvex/view/GameplayCamera.h"

namespace vashtel {

// Follows the ship: backs away as it gains speed, closes in on a crash, and turns so that the way leads upwards.
class VSHGameplayCamera : public muvex::GameplayCamera {
public:
    ~VSHGameplayCamera() override;
    void bootstrap() override;
    void update(float dt) override;
    virtual void setRunning(bool running) { running_ = running; }

    // Radians.
    virtual void setTargetRotation(float angle) { targetRotation_ = angle; }
    virtual float getTargetRotation() const { return targetRotation_; }
    virtual void addToRotation(float angle) { targetRotation_ += angle; }
    virtual void randomizeRotation();

    void settle();      // is at once where it is heading for, with the ship in the middle
    void faceTheWay();  // the same, with the way from the first planet upwards

private:
    bool running_ = false;
    float targetRotation_ = 0;
    float endTimer_ = 0;  // seconds since the run ended
};

}  // namespace vashtel
