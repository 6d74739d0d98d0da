/*
 * Converts points and directions between the world and a frame of three axes, and rebuilds those
 * axes when the heading changes. The conversions are plain dot products and sums, which undo each
 * other as long as the axes are perpendicular and of length 1. The rebuild methods keep that rule,
 * while the plain setters leave it to the caller.
 */
#include "steering/LocalFrame.h"

namespace steering {

void LocalFrame::resetLocalSpace() {
    forward_ = Vec3::forward;
    side_ = localRotateForwardToSide(forward_);
    up_ = Vec3::up;
    position_ = Vec3::zero;
}

Vec3 LocalFrame::localizeDirection(const Vec3& global) const {
    return {global.dot(side()), global.dot(up()), global.dot(forward())};
}

// Positions lose the origin first; directions have none to lose.
Vec3 LocalFrame::localizePosition(const Vec3& global) const { return localizeDirection(global - position()); }

Vec3 LocalFrame::globalizePosition(const Vec3& local) const { return position() + globalizeDirection(local); }

Vec3 LocalFrame::globalizeDirection(const Vec3& local) const {
    return side() * local.x + up() * local.y + forward() * local.z;
}

void LocalFrame::setUnitSideFromForwardAndUp() { side_ = handedCross(forward_, up_).normalized(); }

void LocalFrame::rebuildFrameFromUnitForward(const Vec3& unitForward) {
    // The order matters: the side comes from the new forward and the old up, then up is squared to
    // both. The heading must not be parallel to the old up, or the cross product has no direction.
    forward_ = unitForward;
    setUnitSideFromForwardAndUp();
    up_ = handedCross(side_, forward_);
}

void LocalFrame::rebuildFrame(const Vec3& forward) { rebuildFrameFromUnitForward(forward.normalized()); }

void LocalFrame::rebuildFrame(const Vec3& forward, const Vec3& up) {
    // Must be set first, because the rebuild reads up_ to find the side.
    up_ = up;
    rebuildFrame(forward);
}

Vec3 LocalFrame::localRotateForwardToSide(const Vec3& local) const {
    return {rightHanded() ? -local.z : local.z, local.y, local.x};
}

Vec3 LocalFrame::globalRotateForwardToSide(const Vec3& global) const {
    return globalizeDirection(localRotateForwardToSide(localizeDirection(global)));
}

}  // namespace steering
