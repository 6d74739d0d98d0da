#pragma once

#include "steering/Vec3.h"

namespace steering {

// A place with three axes of its own. Seen from there, x is to the side, y is up and z is forward.
class LocalFrameInterface {
public:
    virtual ~LocalFrameInterface() = default;

    virtual Vec3 side() const = 0;
    virtual void setSide(const Vec3& side) = 0;
    virtual Vec3 up() const = 0;
    virtual void setUp(const Vec3& up) = 0;
    virtual Vec3 forward() const = 0;
    virtual void setForward(const Vec3& forward) = 0;
    virtual Vec3 position() const = 0;
    virtual void setPosition(const Vec3& position) = 0;
    virtual bool rightHanded() const = 0;
    virtual void resetLocalSpace() = 0;

    virtual Vec3 localizeDirection(const Vec3& global) const = 0;
    virtual Vec3 localizePosition(const Vec3& global) const = 0;
    virtual Vec3 globalizePosition(const Vec3& local) const = 0;
    virtual Vec3 globalizeDirection(const Vec3& local) const = 0;

    // Turning to a new forward axis keeps the up axis as near to the old one as it can.
    virtual void setUnitSideFromForwardAndUp() = 0;
    virtual void rebuildFrameFromUnitForward(const Vec3& unitForward) = 0;
    virtual void rebuildFrame(const Vec3& forward) = 0;
    virtual void rebuildFrame(const Vec3& forward, const Vec3& up) = 0;

    // The quarter turn about the up axis that takes forward to the side.
    virtual Vec3 localRotateForwardToSide(const Vec3& local) const = 0;
    virtual Vec3 globalRotateForwardToSide(const Vec3& global) const = 0;
};

// The frame that keeps its axes and its place as four vectors.
class LocalFrame : public LocalFrameInterface {
public:
    Vec3 side() const override { return side_; }
    void setSide(const Vec3& side) override { side_ = side; }
    Vec3 up() const override { return up_; }
    void setUp(const Vec3& up) override { up_ = up; }
    Vec3 forward() const override { return forward_; }
    void setForward(const Vec3& forward) override { forward_ = forward; }
    Vec3 position() const override { return position_; }
    void setPosition(const Vec3& position) override { position_ = position; }
    bool rightHanded() const override { return true; }
    void resetLocalSpace() override;

    Vec3 localizeDirection(const Vec3& global) const override;
    Vec3 localizePosition(const Vec3& global) const override;
    Vec3 globalizePosition(const Vec3& local) const override;
    Vec3 globalizeDirection(const Vec3& local) const override;

    void setUnitSideFromForwardAndUp() override;
    void rebuildFrameFromUnitForward(const Vec3& unitForward) override;
    void rebuildFrame(const Vec3& forward) override;
    void rebuildFrame(const Vec3& forward, const Vec3& up) override;

    Vec3 localRotateForwardToSide(const Vec3& local) const override;
    Vec3 globalRotateForwardToSide(const Vec3& global) const override;

private:
    Vec3 handedCross(const Vec3& a, const Vec3& b) const { return rightHanded() ? a.cross(b) : b.cross(a); }

    Vec3 side_ = Vec3::side;
    Vec3 up_ = Vec3::up;
    Vec3 forward_ = Vec3::forward;
    Vec3 position_;
};

}  // namespace steering
