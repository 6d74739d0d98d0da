#include "wires/model/Bodies.h"

#include "engine/physics/Physics.h"
#include "muvex/model/collision/CollisionEntityFilterManager.h"
#include "muvex/model/collision/CollisionEntityHolder.h"
#include "muvex/model/collision/PhysicsUnits.h"

#include <box2d/box2d.h>

namespace wires {

namespace {

b2JointEdge* findSeat(b2Body* body) {
    b2JointEdge* edge = body ? body->GetJointList() : nullptr;
    while (edge && edge->joint->GetType() != e_motorJoint) edge = edge->next;
    return edge;
}

}  // namespace

void classifyBody(b2Body* body, int collisionType, uint16_t category, uint16_t mask) {
    muvex::CollisionEntityHolder::of(body)->type = collisionType;
    muvex::CollisionEntityFilterManager::setCategory(body, category);
    muvex::CollisionEntityFilterManager::setMask(body, mask);
}

void setDensity(b2Body* body, float density) {
    body->GetFixtureList()->SetDensity(density);
    body->ResetMassData();
}

void seatOnLink(b2Body* link, b2Body* rider) {
    b2MotorJointDef seat;
    seat.Initialize(link, rider);
    seat.maxForce = 1000;
    seat.maxTorque = 1000;
    seat.correctionFactor = 0.3f;
    engine::physics::createJoint(link->GetWorld(), seat);
}

void placeAboveLink(const b2Body* link, b2Body* rider, float units) {
    engine::physics::setTransform(rider, link->GetWorldPoint(muvex::toPhysics({0, units})), link->GetAngle());
}

b2Body* riderOf(b2Body* link) {
    const b2JointEdge* seat = findSeat(link);
    return seat ? seat->other : nullptr;
}

void unseat(b2Body* rider) {
    if (const b2JointEdge* seat = findSeat(rider)) engine::physics::destroyJoint(seat->joint);
}

}  // namespace wires
