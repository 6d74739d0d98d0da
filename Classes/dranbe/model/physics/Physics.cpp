/*
 * Gives the level's things short ways to the physics world of the current model, and holds the one
 * scale between points and metres that they share. World, steps and contacts are looked up anew at
 * each call, so a current model is needed before any of them is used.
 */
#include "dranbe/model/physics/Physics.h"

#include "common/physics/Solids.h"
#include "dranbe/model/Model.h"
#include "engine/physics/Joints.h"

namespace dranbe::b2 {

namespace {
common::Scale currentScale;
}

// Bodies that exist already keep their metres, so a new ratio moves them in points.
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
    // The owner is how a joint or contact leads back from a body to its object, as when a sausage
    // looks for its own slide.
    engine::physics::setOwner(body, owner);
    return body;
}

b2RevoluteJoint* createHinge(b2Body* a, b2Body* b, const b2Vec2& anchor, float range) {
    if (range < 0) return engine::physics::createHinge(a, b, anchor);
    // A range of 18 degrees, given in radians, allows 9 to either side.
    return engine::physics::createHinge(a, b, anchor, range / 2);
}

b2MouseJoint* createMouseJoint(b2Body* other, b2Body* body, float maxForce) {
    return engine::physics::createGrip(other, body, body->GetPosition(), maxForce);
}

}  // namespace dranbe::b2
