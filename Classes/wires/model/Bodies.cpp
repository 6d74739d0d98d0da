#include "wires/model/Bodies.h"

#include "engine/physics/Physics.h"
#include "muvex/model/collision/CollisionEntityFilterManager.h"
#include "muvex/model/collision/CollisionEntityHolder.h"
#include "muvex/model/collision/CollisionWorld.h"
#include "muvex/model/collision/PhysicsUnits.h"
#include "muvex/utils/MathUtils.h"
#include "wires/model/Upward.h"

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

b2Body* createStrand(b2BodyDef definition, float metres, float density, float friction) {
    definition.type = b2_dynamicBody;
    b2Body* body = engine::physics::createBody(physicsWorld().getWorld(), definition);

    b2PolygonShape shape;
    shape.SetAsBox(metres / 2, 0.05f);
    b2FixtureDef fixture;
    fixture.shape = &shape;
    fixture.density = density;
    fixture.friction = friction;
    engine::physics::createFixture(body, fixture);
    return body;
}

void hinge(b2Body* a, b2Body* b, const b2Vec2& at, std::optional<float> limitDegrees) {
    b2RevoluteJointDef joint;
    joint.Initialize(a, b, at);
    joint.enableLimit = limitDegrees.has_value();
    joint.upperAngle = muvex::MathUtils::toRad(limitDegrees.value_or(0));
    joint.lowerAngle = -joint.upperAngle;
    engine::physics::createJoint(a->GetWorld(), joint);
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
