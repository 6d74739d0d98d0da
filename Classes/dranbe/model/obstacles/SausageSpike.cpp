#include "dranbe/model/obstacles/SausageSpike.h"

#include "engine/physics/Joints.h"

namespace dranbe::model {

using namespace engine;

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

    // Soft, or the spike, which never turns, would keep its carrier from turning.
    b2WeldJointDef weld;
    weld.Initialize(carrier ? carrier : b2::ground(), spike->body, definition.position);
    physics::setSpring(b2::createJoint(weld), 0.1f, 10);
    return spike;
}

// The weld is looked up, because it goes when a level takes the carrier's body away.
Vec2 SausageSpike::getSpikeLine() const {
    const b2JointEdge* weld = physics::findJoint(body, e_weldJoint);
    return weld ? line_.rotated(weld->other->GetAngle()) : line_;
}

}  // namespace dranbe::model
