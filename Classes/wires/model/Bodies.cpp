/*
 * Helpers for the Box2D bodies of wires, nets and what rides on them. A body is created,
 * classified for collisions and placed, and a rider is tied to its link by a motor joint, which is
 * also how the two find each other again.
 */
#include "wires/model/Bodies.h"

#include "engine/physics/Joints.h"
#include "engine/physics/Shapes.h"
#include "muvex/model/collision/CollisionEntityFilterManager.h"
#include "muvex/model/collision/CollisionEntityHolder.h"
#include "muvex/model/collision/CollisionWorld.h"
#include "muvex/model/collision/PhysicsUnits.h"
#include "wires/model/Running.h"

#include <box2d/box2d.h>

namespace wires {

void classifyBody(b2Body* body, int collisionType, uint16_t category, uint16_t mask) {
    // The type goes to the body's holder; category and mask go to the filter, which decides what
    // meets what.
    muvex::CollisionEntityHolder::of(body)->type = collisionType;
    muvex::CollisionEntityFilterManager::setCategory(body, category);
    muvex::CollisionEntityFilterManager::setMask(body, mask);
}

void setDensity(b2Body* body, float density) {
    // Reaches only the first fixture in the body's list.
    body->GetFixtureList()->SetDensity(density);
    // Box2D keeps the old mass after a change of density until this is called.
    body->ResetMassData();
}

b2Body* createStrand(b2BodyDef definition, float metres, float density, float friction) {
    // The definition is a copy, so the caller's own keeps its type.
    definition.type = b2_dynamicBody;
    b2Body* body = engine::physics::createBody(running::physicsWorld().getWorld(), definition);

    engine::physics::addShape(body, engine::physics::box({metres / 2, 0.05f}), {density, friction});
    return body;
}

void placeAboveLink(const b2Body* link, b2Body* rider, float units) {
    // The offset is in the link's own frame, so the rider stands off at a right angle to a tilted
    // link and takes on its tilt.
    engine::physics::setTransform(rider, link->GetWorldPoint(muvex::toPhysics({0, units})), link->GetAngle());
}

b2Body* riderOf(b2Body* link) {
    // Any motor joint counts as a seat, so a link must not carry one for another purpose.
    const b2JointEdge* seat = engine::physics::findJoint(link, e_motorJoint);
    return seat ? seat->other : nullptr;
}

void unseat(b2Body* rider) {
    if (const b2JointEdge* seat = engine::physics::findJoint(rider, e_motorJoint))
        engine::physics::destroyJoint(seat->joint);
}

}  // namespace wires
