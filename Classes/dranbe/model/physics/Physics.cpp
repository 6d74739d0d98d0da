#include "dranbe/model/physics/Physics.h"

#include "common/physics/Solids.h"
#include "dranbe/model/Model.h"

namespace dranbe::b2 {

namespace {
common::Scale currentScale;
}

void setPointsToMetersRatio(float ratio) { currentScale = common::Scale(ratio); }
const common::Scale& scale() { return currentScale; }

void sync3d(const b2Body* body, Node* sprite) { common::sync3d(scale(), body, sprite); }

muvex::CollisionWorld* world() { return model::Model::current()->getCollisionWorld(); }
b2Body* ground() { return world()->getGroundBody(); }
muvex::CollisionWorldTimeStepSupplier* steps() { return world()->getCollisionWorldTimeStepSupplier(); }
common::ContactListener* contacts() { return model::Model::current()->getContactListener(); }
int stepsIn(float seconds) { return static_cast<int>(seconds / steps()->getStepDurationSeconds()); }

b2Body* createBody(const b2BodyDef& definition, engine::Ref* owner) {
    b2Body* body = engine::physics::createBody(world()->getWorld(), definition);
    engine::physics::setOwner(body, owner);
    return body;
}

b2Fixture* addShape(b2Body* body, const b2Shape& shape, float density, float friction) {
    b2FixtureDef fixture;
    fixture.shape = &shape;
    fixture.density = density;
    fixture.friction = friction;
    return engine::physics::createFixture(body, fixture);
}

b2CircleShape circle(float radius) {
    b2CircleShape shape;
    shape.m_radius = radius;
    return shape;
}

b2PolygonShape box(const b2Vec2& halfExtents) {
    b2PolygonShape shape;
    shape.SetAsBox(halfExtents.x, halfExtents.y);
    return shape;
}

b2RevoluteJoint* createHinge(b2Body* a, b2Body* b, const b2Vec2& anchor, float range) {
    b2RevoluteJointDef hinge;
    hinge.Initialize(a, b, anchor);
    if (range >= 0) {
        hinge.enableLimit = true;
        hinge.lowerAngle = -range / 2;
        hinge.upperAngle = range / 2;
    }
    return createJoint<b2RevoluteJoint>(hinge);
}

b2MouseJoint* createMouseJoint(b2Body* other, b2Body* body, float maxForce) {
    b2MouseJointDef pull;
    pull.bodyA = other;
    pull.bodyB = body;
    pull.target = body->GetPosition();
    pull.maxForce = maxForce;
    auto* joint = createJoint<b2MouseJoint>(pull);
    engine::physics::setSpring(joint, 5, 0.7f);
    return joint;
}

}  // namespace dranbe::b2
