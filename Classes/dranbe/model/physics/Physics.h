#pragma once

#include "common/physics/ContactFilter.h"
#include "common/physics/ContactListener.h"
#include "common/physics/Scale.h"
#include "dranbe/model/Basics.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Shapes.h"
#include "muvex/model/collision/CollisionWorld.h"
#include "muvex/model/collision/CollisionWorldTimeStepSupplier.h"

// The physics world of the level that is played. Bodies are in metres; everything else is in points from the middle of
// the screen.
namespace dranbe::b2 {

enum Type {
    SAUSAGE = 1,
    SURFACE = 2,
    FIRST_SPIKE = 4,
    LAST_SPIKE = 8,
    SPIKY = 9,  // carries a spike: a sausage that is stuck slides through it
    BLUNT = 10,
    BUBBLE = 11,
    FIXED = 12,  // floor, hand, ropes, sausages for show
};

inline constexpr common::ContactFilter FILTER({.types = 14, .unknownType = FIXED});

// A metre is 100 units of the level's drawing, so the ratio changes with the screen and the level.
void setPointsToMetersRatio(float ratio);
const common::Scale& scale();
inline float getPointsToMetersRatio() { return scale().getPointsToMetersRatio(); }
inline auto toMeters(const auto& points) { return scale().toMeters(points); }
inline auto fromMeters(const auto& meters) { return scale().fromMeters(meters); }
inline void sync(const b2Body* body, Node* node) { scale().sync(body, node); }
inline void sync(const Node* node, b2Body* body) { scale().sync(node, body); }
void sync3d(const b2Body* body, Node* sprite);  // for a solid thing that is modelled lying down

muvex::CollisionWorld* world();
b2Body* ground();
muvex::CollisionWorldTimeStepSupplier* steps();
common::ContactListener* contacts();
int stepsIn(float seconds);  // rounded down in single precision: a second has 119

b2Body* createBody(const b2BodyDef& definition, engine::Ref* owner);

template <class Joint = b2Joint>
Joint* createJoint(const b2JointDef& definition) {
    return static_cast<Joint*>(engine::physics::createJoint(world()->getWorld(), definition));
}
// Turns by half of `range` to either side; 0 locks it, and below 0 it turns freely.
b2RevoluteJoint* createHinge(b2Body* a, b2Body* b, const b2Vec2& anchor, float range);
b2MouseJoint* createMouseJoint(b2Body* other, b2Body* body, float maxForce);  // holds the body where it is

}  // namespace dranbe::b2
