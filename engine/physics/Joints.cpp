/*
 * Builds the joints shared by games from Box2D's definitions and passes them to createJoint.
 * Initialize works out anchors and reference angles from where the bodies stand, so they must be
 * in place beforehand. hangChain strings hinges together into a row of links between two points,
 * while findJoint searches a body's joints.
 */
#include "engine/physics/Joints.h"

#include "engine/physics/Vectors.h"

namespace engine::physics {

b2RevoluteJoint* createHinge(b2Body* a, b2Body* b, const b2Vec2& at, HingeLimit limit) {
    b2RevoluteJointDef hinge;
    hinge.Initialize(a, b, at);
    // Asks whether a limit was given, not whether it is zero: 0 allows no turn, and 0.5 allows
    // -0.5 to 0.5 from the present angle.
    if (limit) {
        hinge.enableLimit = true;
        hinge.lowerAngle = -*limit;
        hinge.upperAngle = *limit;
    }
    return static_cast<b2RevoluteJoint*>(createJoint(a->GetWorld(), hinge));
}

b2MotorJoint* createSeat(b2Body* carrier, b2Body* rider) {
    b2MotorJointDef seat;
    seat.Initialize(carrier, rider);
    // Caps what the joint can apply, so a stronger push can shift the rider. The factor below is
    // the share of the error corrected per step.
    seat.maxForce = seat.maxTorque = 1000;
    seat.correctionFactor = 0.3f;
    return static_cast<b2MotorJoint*>(createJoint(carrier->GetWorld(), seat));
}

b2MouseJoint* createGrip(b2Body* ground, b2Body* body, const b2Vec2& at, float maxForce) {
    b2MouseJointDef grip;
    grip.bodyA = ground;
    grip.bodyB = body;
    // The joint takes its anchor on the body from this first target, so it starts without a pull.
    grip.target = at;
    grip.maxForce = maxForce;
    b2Joint* joint = createJoint(body->GetWorld(), grip);
    setSpring(joint, 5, 0.7f);
    return static_cast<b2MouseJoint*>(joint);
}

// The chain is laid out straight, beyond the far point. Its last link is then pulled back there, and the first steps
// turn the excess into the sag.
std::vector<b2Body*> hangChain(b2Body* ground, const HangingChain& chain,
                               const std::function<b2Body*(const b2Vec2&, float)>& makeLink) {
    if (chain.linkLength <= 0 || !canChange(ground->GetWorld())) return {};
    const Vec2 way = fromB2(chain.to - chain.from), direction = way.normalized();
    const auto along = [&](float links) { return chain.from + links * chain.linkLength * toB2(direction); };
    // Rounded down: 10 m with links of 0.5 m and a slack of 1.25 gives 25 links. Equal end points
    // give none.
    const int count = static_cast<int>(way.length() / chain.linkLength * chain.slack);

    std::vector<b2Body*> links;
    for (int i = 0; i < count; ++i) {
        const auto place = static_cast<float>(i);
        b2Body* link = makeLink(along(place + 0.5f), direction.angle());
        const bool atAnEnd = i == 0 || i == count - 1;
        // A link's near end is at a whole number of link lengths and its centre half a link
        // further, so neighbours meet at the hinge.
        createHinge(i == 0 ? ground : links.back(), link, along(place), atAnEnd ? HingeLimit() : chain.limit);
        links.push_back(link);
    }
    if (links.empty()) return links;
    // Moved before the hinge is made, because the hinge fixes its anchors from the link's place at
    // that moment.
    setTransform(links.back(), {chain.to.x - chain.linkLength / 2, chain.to.y}, 0);
    createHinge(links.back(), ground, chain.to);
    return links;
}

const b2JointEdge* findJoint(const b2Body* body, b2JointType type) {
    return findJoint(body, [type](const b2JointEdge& edge) { return edge.joint->GetType() == type; });
}

}  // namespace engine::physics
