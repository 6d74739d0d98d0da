#pragma once

#include "engine/physics/Physics.h"

#include <functional>
#include <optional>

namespace engine::physics {

// The joints that games have in common. Places are those of the world, in metres; each gives null as createJoint does.

using HingeLimit = std::optional<float>;  // radians to either side; 0 locks it, and without one it turns freely

b2RevoluteJoint* createHinge(b2Body* a, b2Body* b, const b2Vec2& at, HingeLimit limit = {});
// Holds a rider to its carrier as the two stand now.
b2MotorJoint* createSeat(b2Body* carrier, b2Body* rider);
// Takes the body by that point and draws it softly towards the joint's target, which begins there.
b2MouseJoint* createGrip(b2Body* ground, b2Body* body, const b2Vec2& at, float maxForce);

// Links that hang between two fixed points.
struct HangingChain {
    b2Vec2 from;
    b2Vec2 to;
    float linkLength;
    float slack = 1;     // links made, as a share of those that fit: above 1 it sags
    HingeLimit limit{};  // between two links; the last one, and the first on the ground, turn freely
};
// `makeLink` gives a body that lies along its x axis. The links in order; none when not even one fits.
std::vector<b2Body*> hangChain(b2Body* ground, const HangingChain& chain,
                               const std::function<b2Body*(const b2Vec2& center, float angle)>& makeLink);

// The body's latest joint that fits, with the body at its other end; null when there is none, or no body.
template <std::predicate<const b2JointEdge&> Fits>
const b2JointEdge* findJoint(const b2Body* body, Fits fits) {
    const b2JointEdge* edge = body ? body->GetJointList() : nullptr;
    while (edge && !fits(*edge)) edge = edge->next;
    return edge;
}
const b2JointEdge* findJoint(const b2Body* body, b2JointType type);

}  // namespace engine::physics
