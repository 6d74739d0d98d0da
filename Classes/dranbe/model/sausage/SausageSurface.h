#pragma once

#include "dranbe/model/physics/Thing.h"

namespace dranbe::model {

// The spatula: a blade on a hinge, which snaps up while the player presses and falls back by itself.
class SausageSurface : public Thing {
public:
    // Of the blade, which is the right half of the spatula and half as thick.
    static SausageSurface* create(const Vec2& position, const Vec2& pivot, const Size& size);

    void startLift();
    void stopLift() { hinge_->EnableMotor(false); }
    bool isLifted() const { return hinge_->IsMotorEnabled(); }
    const Size& getSize() const { return size_; }

    int zOrder = 0;

private:
    Size size_;
    b2RevoluteJoint* hinge_ = nullptr;
};

}  // namespace dranbe::model
