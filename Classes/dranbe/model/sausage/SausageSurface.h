#pragma once

#include "dranbe/model/physics/Thing.h"

namespace dranbe::model {

// The spatula: a blade on a hinge, which snaps up while the player presses and falls back by itself. It comes to rest
// at once and always in the same place, so that what it throws flies alike.
class SausageSurface : public Thing {
public:
    // Of the blade, which is the right half of the spatula and half as thick.
    static SausageSurface* create(const Vec2& position, const Vec2& pivot, const Size& size);

    void startLift();
    void stopLift();
    bool isLifted() const { return hinge_ && hinge_->IsMotorEnabled(); }
    const Size& getSize() const { return size_; }

    int zOrder = 0;

private:
    static constexpr float REACH = 0.075f * b2_pi;  // radians, up and down from where it is level

    void hang();
    void comeToRest();

    Size size_;
    b2Vec2 pivot_{0, 0};
    b2Vec2 arm_{0, 0};                  // from there to its middle, when it is level
    b2RevoluteJoint* hinge_ = nullptr;  // none while it is at rest
};

}  // namespace dranbe::model
