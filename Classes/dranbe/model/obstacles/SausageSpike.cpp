#include "dranbe/model/obstacles/SausageSpike.h"

#include "engine/physics/Joints.h"

#include <cmath>

namespace dranbe::model {

using namespace engine;

namespace {

// Soft, or the spike, which never turns, would keep its carrier from turning.
void weldSoftly(const b2WeldJointDef& weld) { physics::setSpring(b2::createJoint(weld), 0.1f, 10); }

}  // namespace

SausageSpike* SausageSpike::create(b2::Type type, const Vec2& from, const Vec2& to, b2Body* carrier) {
    auto* spike = autoreleased(new SausageSpike);
    spike->type_ = type;
    spike->line_ = to - from;

    b2BodyDef definition = bodyAt(from, b2_dynamicBody);
    definition.angularDamping = 10;
    definition.allowSleep = false;
    definition.fixedRotation = definition.bullet = true;
    spike->body = b2::createBody(definition, spike);
    physics::setSensor(physics::addShape(spike->body, physics::circle(0.02f), {.density = 2}), true);
    b2::FILTER.setContactType(spike->body, type);

    b2WeldJointDef weld;
    weld.Initialize(carrier ? carrier : b2::ground(), spike->body, definition.position);
    weldSoftly(weld);
    if (carrier) b2::steps()->addPreSolveListener(spike, [spike](float) { spike->unwind(); });
    return spike;
}

// The weld counts the turns of its carrier, and would hold it back harder with each. So it starts anew after every one.
void SausageSpike::unwind() {
    const b2JointEdge* edge = physics::findJoint(body, e_weldJoint);
    if (!edge) return;
    auto* weld = static_cast<b2WeldJoint*>(edge->joint);
    const float twist = body->GetAngle() - edge->other->GetAngle() - weld->GetReferenceAngle();
    if (std::abs(twist) < 2 * b2_pi) return;

    b2WeldJointDef next;
    next.bodyA = edge->other;
    next.bodyB = body;
    next.localAnchorA = weld->GetLocalAnchorA();
    next.localAnchorB = weld->GetLocalAnchorB();
    next.referenceAngle = weld->GetReferenceAngle() + std::copysign(2 * b2_pi, twist);
    physics::destroyJoint(weld);
    weldSoftly(next);
}

// The weld is looked up, because it goes when a level takes the carrier's body away.
Vec2 SausageSpike::getSpikeLine() const {
    const b2JointEdge* weld = physics::findJoint(body, e_weldJoint);
    return weld ? line_.rotated(weld->other->GetAngle()) : line_;
}

}  // namespace dranbe::model
