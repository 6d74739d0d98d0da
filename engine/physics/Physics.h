#pragma once

#include "engine/base/Ref.h"
#include "engine/math/Vec2.h"

#include <box2d/box2d.h>

#include <vector>

namespace engine::physics {

// The games' worlds are made, stepped and given chains, edges and soft joints through these functions: they
// keep the behaviour that the games were tuned with. Everything else is called on Box2D directly. Metres,
// radians counter-clockwise.

b2World* createWorld(const b2Vec2& gravity);
void destroyWorld(b2World* world);
int bodyCount();  // in all worlds together
// Keeps springs as soft as they were set, then steps.
void step(b2World* world, float dt, int velocityIterations = 8, int positionIterations = 3);
// False, with an error line, while a step runs: nothing may be made, destroyed or moved then.
bool canChange(const b2World* world);

// Box2D ends the program when it is given nonsense or called during a step. These give null or do nothing
// instead, with an error line. A dynamic body without heavy shapes weighs 1 kg and doesn't turn.
b2Body* createBody(b2World* world, const b2BodyDef& definition);
void destroyBody(b2Body* body);
void destroyBodySoon(b2Body* body);  // at once, or when the running step has ended
void setType(b2Body* body, b2BodyType type);
b2Fixture* createFixture(b2Body* body, const b2FixtureDef& definition);
void destroyFixture(b2Fixture* fixture);  // both sides of a wall
b2Joint* createJoint(b2World* world, const b2JointDef& definition);
void destroyJoint(b2Joint* joint);
void setTransform(b2Body* body, const b2Vec2& position, float angle);

// A wall that holds from both sides. The points may come in either order; those closer than 0.005 m are
// dropped. Null when too few are left.
b2Fixture* addChain(b2Body* body, const std::vector<b2Vec2>& points, bool closed, const b2FixtureDef& fixture);
b2Fixture* addEdge(b2Body* body, const b2Vec2& a, const b2Vec2& b, const b2FixtureDef& fixture);
bool isWall(const b2Fixture* fixture);             // made by addChain or addEdge
std::vector<b2Fixture*> shapesOf(b2Body* body);    // latest first; the two sides of a chain count as one
b2Fixture* otherSideOf(const b2Fixture* fixture);  // a chain is two fixtures; null for anything else

// These may change while the world takes a step.
void setFilter(b2Fixture* fixture, const b2Filter& filter);
void setSensor(b2Fixture* fixture, bool sensor);

// Softness of a mouse, distance or weld joint; 0 hertz is rigid. It is kept in the joint's user data.
void setSpring(b2Joint* joint, float hertz, float dampingRatio);
// Of a revolute, prismatic, wheel or distance joint, in either order.
void setLimits(b2Joint* joint, float a, float b);
void rayCast(const b2World* world, b2RayCastCallback* callback, const b2Vec2& from,
             const b2Vec2& to);  // no length: nothing

// The game object behind a body or fixture; not retained.
void setOwner(b2Body* body, Ref* owner);
Ref* owner(const b2Body* body);
void setOwner(b2Fixture* fixture, Ref* owner);
Ref* owner(const b2Fixture* fixture);

}  // namespace engine::physics
