/*
 * Guards Box2D's calls for bodies, fixtures and joints, so that impossible numbers and calls
 * during a step are refused before they reach the library. What makes, moves or destroys something
 * in a world asks canChange first, and what may alter a body's mass ends in keepMovable. A step
 * settles masses, then springs, lets Box2D run, and last destroys the bodies that destroyBodySoon
 * queued. One queue serves every world. The two sides of a chain wall are known only by being
 * mirrored neighbours in their body's fixture list.
 */
#include "engine/physics/Physics.h"

#include "engine/base/Log.h"

#include <algorithm>
#include <bit>
#include <cmath>
#include <numbers>

namespace engine::physics {

namespace {

std::set<b2World*>& worlds() {
    static auto& all = *new std::set<b2World*>;  // worlds are destroyed up to the very end
    return all;
}

constexpr float SHORTEST = b2_linearSlop;  // metres; Box2D takes no shorter edge
constexpr float UNLIMITED = 1e6f;          // metres

// Gives false so that a test and its error line fit into one condition: `!sound && !refuse(...)`
// holds just when the test fails.
bool refuse(const char* what) {
    logError("Physics: %s", what);
    return false;
}

b2World* worldOf(const b2Body* body) { return const_cast<b2Body*>(body)->GetWorld(); }

// Bodies that wait for the end of their world's step. Never destroyed: worlds may go at exit.
std::vector<b2Body*>& doomedBodies() {
    static auto& bodies = *new std::vector<b2Body*>;
    return bodies;
}

// One at a time: listeners hear of each body's end and may end others.
void destroyDoomedBodies(const b2World* world) {
    while (true) {
        // The search starts afresh each time, because destroyBody shortens this list and listeners
        // may change it too, which would break an iterator. worldOf reads each waiting body, so a
        // queued body must go through destroyBody or destroyWorld, which unlist it before its
        // memory goes.
        const auto next = std::ranges::find(doomedBodies(), world, worldOf);
        if (next == doomedBodies().end()) return;
        destroyBody(*next);
    }
}

// The softness of a joint, in the eight bytes of its user data: a new joint has none.
struct Spring {
    float hertz = 0;
    float dampingRatio = 0;
};
// std::bit_cast needs equal sizes, so this builds only where a pointer has 64 bits. A pointer of 0
// reads back as 0 hertz.
static_assert(sizeof(Spring) == sizeof(b2JointUserData::pointer));

// A dynamic body without heavy shapes weighs 1 kg and can't be made to turn. Otherwise nothing would move it.
void keepMovable(b2Body* body) {
    // Box2D works out the mass anew when heavy shapes or the type change, which can bring it back
    // to 0. Hence the calls after such changes and before each step.
    if (body->GetType() != b2_dynamicBody || body->GetMass() > 0) return;
    b2MassData data;
    data.mass = 1;
    data.center.SetZero();  // a fresh b2Vec2 holds whatever lay there before
    data.I = 0;
    body->SetMassData(&data);
}

// An inverse of 0 stands for what can't be moved. Two such bodies add up to 0, which gives 0 again
// instead of a division by zero.
float inverse(float value) { return value > 0 ? 1 / value : 0; }

float inverseMass(b2Body* body) { return body->GetType() == b2_dynamicBody ? inverse(body->GetMass()) : 0; }

// About the centre of mass; Box2D tells it about the body's origin.
float inverseInertia(b2Body* body) {
    if (body->GetType() != b2_dynamicBody || body->IsFixedRotation()) return 0;
    // The parallel axis theorem: 2 kg centred 3 m from the origin, with an inertia of 20 about it,
    // leave 20 - 2 * 9 = 2 about the centre, so the result is 0.5.
    return inverse(body->GetInertia() - body->GetMass() * body->GetLocalCenter().LengthSquared());
}

// What a distance joint has to move: the masses, and the inertia where it pulls beside the centres.
float massAlong(b2DistanceJoint& joint) {
    b2Vec2 direction = joint.GetAnchorB() - joint.GetAnchorA();
    if (direction.Normalize() == 0) direction.SetZero();
    const auto share = [&](b2Body* body, const b2Vec2& anchor) {
        const float lever = b2Cross(anchor - body->GetWorldCenter(), direction);
        return inverseMass(body) + inverseInertia(body) * lever * lever;
    };
    // The inverses add up: 1 kg and 3 kg pulled through their centres give 1 / (1 + 1/3) = 0.75
    // kg. Against a static body the 3 kg count in full.
    return inverse(share(joint.GetBodyA(), joint.GetAnchorA()) + share(joint.GetBodyB(), joint.GetAnchorB()));
}

template <typename Joint>
void soften(Joint& joint, float mass, const Spring& spring) {
    // With 1 kg, 1 hertz and a ratio of 0.5, omega is 6.28, the stiffness 39.5 and the damping
    // 6.28.
    const float omega = 2 * std::numbers::pi_v<float> * spring.hertz;
    joint.SetStiffness(mass * omega * omega);
    joint.SetDamping(2 * mass * spring.dampingRatio * omega);
}

// Masses change when bodies get shapes or types, and the stiffness follows from them.
void refreshSpring(b2Joint* joint) {
    const auto spring = std::bit_cast<Spring>(joint->GetUserData().pointer);
    // A joint without a spring keeps the stiffness it has, so setSpring has to clear it itself.
    if (spring.hertz <= 0) return;
    switch (joint->GetType()) {
        case e_mouseJoint:
            return soften(static_cast<b2MouseJoint&>(*joint), joint->GetBodyB()->GetMass(), spring);
        case e_distanceJoint: {
            auto& rod = static_cast<b2DistanceJoint&>(*joint);
            return soften(rod, massAlong(rod), spring);
        }
        case e_weldJoint: {
            const float inertia = inverse(inverseInertia(joint->GetBodyA()) + inverseInertia(joint->GetBodyB()));
            return soften(static_cast<b2WeldJoint&>(*joint), inertia, spring);
        }
        default:
            return;
    }
}

// In the order given, without those that Box2D would stumble over.
std::vector<b2Vec2> distinctPoints(const std::vector<b2Vec2>& points, bool closed) {
    const auto near = [](const b2Vec2& a, const b2Vec2& b) { return b2Distance(a, b) <= SHORTEST * 1.01f; };
    std::vector<b2Vec2> distinct;
    // Each point is measured against the last one kept, not the last one given: of 0, 0.003 and
    // 0.006 m the second goes and the third stays. A ring also loses last points that lie on its
    // first, as the loop closes by itself.
    for (const b2Vec2& point : points)
        if (point.IsValid() && (distinct.empty() || !near(distinct.back(), point))) distinct.push_back(point);
    while (closed && distinct.size() > 1 && near(distinct.front(), distinct.back())) distinct.pop_back();
    return distinct;
}

b2Fixture* addOneSidedChain(b2Body* body, const std::vector<b2Vec2>& points, bool closed, b2FixtureDef fixture) {
    const int count = static_cast<int>(points.size());
    b2ChainShape shape;
    if (closed)
        shape.CreateLoop(points.data(), count);
    else
        // Box2D leaves what lies beyond an end to the next point that it is told of. With none, the end itself holds.
        shape.CreateChain(points.data(), count, points.front(), points.back());
    fixture.shape = &shape;
    return createFixture(body, fixture);
}

// One end of an open chain. `beyond` points into the fixture's own shape, so it is good only while
// that fixture exists.
struct ChainEnd {
    b2Body* body;
    b2Vec2 point;    // in the world, as is the next one
    b2Vec2 inner;    // the point before it
    b2Vec2* beyond;  // what the chain takes for the point after it, on its body
};

// Only of walls that stand still.
std::vector<ChainEnd> chainEndsOf(b2Body* body) {
    std::vector<ChainEnd> ends;
    if (body->GetType() != b2_staticBody) return ends;
    for (b2Fixture* fixture = body->GetFixtureList(); fixture; fixture = fixture->GetNext()) {
        if (fixture->GetType() != b2Shape::e_chain) continue;
        auto& chain = static_cast<b2ChainShape&>(*fixture->GetShape());
        const int last = chain.m_count - 1;
        // CreateLoop repeats the first vertex at the end, hence the exact comparison.
        if (chain.m_vertices[0] == chain.m_vertices[last]) continue;  // a ring
        const auto at = [&](int index) { return body->GetWorldPoint(chain.m_vertices[index]); };
        ends.push_back({body, at(0), at(1), &chain.m_prevVertex});
        ends.push_back({body, at(last), at(last - 1), &chain.m_nextVertex});
    }
    return ends;
}

bool goesOnWith(const ChainEnd& end, const ChainEnd& next) {
    constexpr float SLIGHT_BEND = 0.87f;  // the cosine of 30 degrees
    // Both vectors run the same way along the wall. From (0, 0) over (1, 0) to (2, 0.5) the
    // product is 1 against 0.97, a slight bend; to (2, 1) it is 1 against 1.23, too sharp.
    const b2Vec2 in = end.point - end.inner, out = next.inner - next.point;
    return b2Distance(end.point, next.point) <= SHORTEST && b2Dot(in, out) > SLIGHT_BEND * in.Length() * out.Length();
}

// What slides along a wall would bump into the end of the next. Told of each other, the two act as one.
void joinChainsOf(b2Body* body) {
    const std::vector<ChainEnd> ends = chainEndsOf(body);
    if (ends.empty()) return;
    // The list holds the body itself, so its own chains are joined too. An end can't join itself,
    // as its two vectors are opposite. Ends are compared where the bodies stand now, so place a
    // body before adding its chain.
    for (b2Body* other = body->GetWorld()->GetBodyList(); other; other = other->GetNext()) {
        for (const ChainEnd& next : chainEndsOf(other)) {
            for (const ChainEnd& end : ends) {
                if (!goesOnWith(end, next)) continue;
                *end.beyond = end.body->GetLocalPoint(next.inner);
                *next.beyond = next.body->GetLocalPoint(end.inner);
            }
        }
    }
}

bool areMirrored(const b2Fixture* a, const b2Fixture* b) {
    if (!a || !b || a->GetType() != b2Shape::e_chain || b->GetType() != b2Shape::e_chain) return false;
    auto& first = static_cast<const b2ChainShape&>(*a->GetShape());
    auto& second = static_cast<const b2ChainShape&>(*b->GetShape());
    // Both ranges have an end, so chains of different length are unequal. A ring a b c is stored
    // as a b c a and its back as a c b a, the same sequence backwards.
    return std::equal(first.m_vertices, first.m_vertices + first.m_count,
                      std::reverse_iterator(second.m_vertices + second.m_count),
                      std::reverse_iterator(second.m_vertices));
}

bool isSound(const b2BodyDef& body) {
    return body.position.IsValid() && b2IsValid(body.angle) && body.linearVelocity.IsValid() &&
           b2IsValid(body.angularVelocity) && b2IsValid(body.linearDamping) && body.linearDamping >= 0 &&
           b2IsValid(body.angularDamping) && body.angularDamping >= 0;
}

bool hasArea(const b2Shape& shape) {
    if (shape.GetType() != b2Shape::e_polygon) return true;
    auto& polygon = static_cast<const b2PolygonShape&>(shape);
    // Box2D's mass computation asserts that a polygon has some area. For one with next to none
    // createFixture sets the density to 0, so it still collides but weighs nothing.
    float area = 0;
    for (int i = 0; i < polygon.m_count; ++i)
        area += b2Cross(polygon.m_vertices[i], polygon.m_vertices[(i + 1) % polygon.m_count]) / 2;
    return area > 2 * b2_epsilon;
}

template <typename Definition>
b2Joint* createLimited(b2World* world, const b2JointDef& definition, float Definition::*lower,
                       float Definition::*upper) {
    // A copy, so the caller's definition stays as it is. The cast relies on `type` naming the
    // definition's real class.
    auto ordered = static_cast<const Definition&>(definition);
    if (ordered.*lower > ordered.*upper) std::swap(ordered.*lower, ordered.*upper);
    return world->CreateJoint(&ordered);
}

}  // namespace

b2World* createWorld(const b2Vec2& gravity) { return *worlds().insert(new b2World(gravity)).first; }

void destroyWorld(b2World* world) {
    // Before the delete, because worldOf reads the bodies, and their memory goes with the world.
    std::erase_if(doomedBodies(), [world](const b2Body* body) { return worldOf(body) == world; });
    worlds().erase(world);
    delete world;
}

int bodyCount() {
    int count = 0;
    for (const b2World* world : worlds()) count += world->GetBodyCount();
    return count;
}

void step(b2World* world, float dt, int velocityIterations, int positionIterations) {
    if (!canChange(world)) return;
    // Masses come first, as the springs are computed from them. The loops also catch what was
    // changed on Box2D directly since the last step.
    for (b2Body* body = world->GetBodyList(); body; body = body->GetNext()) keepMovable(body);
    for (b2Joint* joint = world->GetJointList(); joint; joint = joint->GetNext()) refreshSpring(joint);
    world->Step(dt, velocityIterations, positionIterations);
    destroyDoomedBodies(world);
}

bool canChange(const b2World* world) {
    return !world->IsLocked() || refuse("bodies, shapes and joints can't change while the world takes a step");
}

b2Body* createBody(b2World* world, const b2BodyDef& definition) {
    if (!canChange(world)) return nullptr;
    if (!isSound(definition) && !refuse("a body with impossible numbers isn't made")) return nullptr;
    b2Body* body = world->CreateBody(&definition);
    keepMovable(body);
    return body;
}

void destroyBody(b2Body* body) {
    if (!body || !canChange(worldOf(body))) return;
    // Removes every entry of the body, so queueing it twice does no harm and step won't meet it
    // after its end.
    std::erase(doomedBodies(), body);
    worldOf(body)->DestroyBody(body);
}

void destroyBodySoon(b2Body* body) {
    if (body && worldOf(body)->IsLocked())
        doomedBodies().push_back(body);
    else
        destroyBody(body);
}

void setType(b2Body* body, b2BodyType type) {
    if (!body || !canChange(worldOf(body))) return;
    body->SetType(type);
    keepMovable(body);
}

b2Fixture* createFixture(b2Body* body, const b2FixtureDef& definition) {
    if (!body || !canChange(worldOf(body))) return nullptr;
    const bool sound = definition.shape && b2IsValid(definition.density) && definition.density >= 0;
    if (!sound && !refuse("a shape with impossible numbers isn't made")) return nullptr;
    b2FixtureDef fixture = definition;
    if (!hasArea(*fixture.shape)) fixture.density = 0;
    b2Fixture* made = body->CreateFixture(&fixture);
    keepMovable(body);
    return made;
}

void destroyFixture(b2Fixture* fixture) {
    if (!fixture || !canChange(worldOf(fixture->GetBody()))) return;
    // The other side is looked up while both are still in the list, since only their being
    // neighbours tells that they belong together.
    b2Body* body = fixture->GetBody();
    if (b2Fixture* other = otherSideOf(fixture)) body->DestroyFixture(other);
    body->DestroyFixture(fixture);
    keepMovable(body);
}

b2Joint* createJoint(b2World* world, const b2JointDef& definition) {
    if (!canChange(world)) return nullptr;
    if (!definition.bodyA || !definition.bodyB || definition.bodyA == definition.bodyB) {
        refuse("a joint needs two bodies");
        return nullptr;
    }
    switch (definition.type) {
        case e_revoluteJoint:
            return createLimited(world, definition, &b2RevoluteJointDef::lowerAngle, &b2RevoluteJointDef::upperAngle);
        case e_prismaticJoint:
            return createLimited(world, definition, &b2PrismaticJointDef::lowerTranslation,
                                 &b2PrismaticJointDef::upperTranslation);
        case e_wheelJoint:
            return createLimited(world, definition, &b2WheelJointDef::lowerTranslation,
                                 &b2WheelJointDef::upperTranslation);
        case e_distanceJoint:
            return createLimited(world, definition, &b2DistanceJointDef::minLength, &b2DistanceJointDef::maxLength);
        default:
            return world->CreateJoint(&definition);
    }
}

void destroyJoint(b2Joint* joint) {
    if (joint && canChange(worldOf(joint->GetBodyA()))) worldOf(joint->GetBodyA())->DestroyJoint(joint);
}

void setTransform(b2Body* body, const b2Vec2& position, float angle) {
    if (!body || !canChange(worldOf(body))) return;
    if (position.IsValid() && b2IsValid(angle))
        body->SetTransform(position, angle);
    else
        refuse("a body can't move to an impossible place");
}

b2Fixture* addChain(b2Body* body, const std::vector<b2Vec2>& points, bool closed, const b2FixtureDef& fixture) {
    if (!body || !canChange(worldOf(body))) return nullptr;
    auto distinct = distinctPoints(points, closed);
    if (distinct.size() < (closed ? 3 : 2)) return nullptr;
    // Box2D puts a new fixture at the head of the body's list. Made one right after the other,
    // back and front are neighbours there, which shapesOf and otherSideOf depend on, so make no
    // fixture in between.
    b2Fixture* front = addOneSidedChain(body, distinct, closed, fixture);
    // Box2D's chains hold from one side only. A ring's first point stays the first, so that the two are mirrored.
    std::reverse(distinct.begin() + (closed ? 1 : 0), distinct.end());
    addOneSidedChain(body, distinct, closed, fixture);
    if (!closed) joinChainsOf(body);
    return front;
}

b2Fixture* addEdge(b2Body* body, const b2Vec2& a, const b2Vec2& b, const b2FixtureDef& fixture) {
    if (!body || !canChange(worldOf(body)) || distinctPoints({a, b}, false).size() < 2) return nullptr;
    b2EdgeShape shape;
    shape.SetTwoSided(a, b);
    b2FixtureDef definition = fixture;
    definition.shape = &shape;
    return createFixture(body, definition);
}

bool isWall(const b2Fixture* fixture) {
    return fixture->GetType() == b2Shape::e_chain || fixture->GetType() == b2Shape::e_edge;
}

std::vector<b2Fixture*> shapesOf(b2Body* body) {
    std::vector<b2Fixture*> shapes;
    // Of each pair the front is listed, the same fixture that addChain returned.
    for (b2Fixture* fixture = body->GetFixtureList(); fixture; fixture = fixture->GetNext()) {
        // The back of a chain was made after its front, so it comes first.
        if (areMirrored(fixture, fixture->GetNext())) fixture = fixture->GetNext();
        shapes.push_back(fixture);
    }
    return shapes;
}

b2Fixture* otherSideOf(const b2Fixture* fixture) {
    auto* body = const_cast<b2Fixture*>(fixture)->GetBody();
    for (b2Fixture* back = body->GetFixtureList(); back; back = back->GetNext()) {
        b2Fixture* front = back->GetNext();
        if (!areMirrored(back, front)) continue;
        if (fixture == back) return front;
        if (fixture == front) return back;
        // Skips the whole pair. Two equal walls are listed as back 2, front 2, back 1, front 1,
        // and front 2 mirrors back 1 as well. Without the jump, back 1 would be matched with front
        // 2.
        back = front;
    }
    return nullptr;
}

void setFilter(b2Fixture* fixture, const b2Filter& filter) {
    fixture->SetFilterData(filter);
    if (b2Fixture* other = otherSideOf(fixture)) other->SetFilterData(filter);
}

void setSensor(b2Fixture* fixture, bool sensor) {
    fixture->SetSensor(sensor);
    if (b2Fixture* other = otherSideOf(fixture)) other->SetSensor(sensor);
}

void setSpring(b2Joint* joint, float hertz, float dampingRatio) {
    if (!joint) return;
    hertz = std::max(hertz, 0.0f);
    joint->GetUserData().pointer = std::bit_cast<uintptr_t>(Spring{hertz, dampingRatio});
    if (joint->GetType() == e_distanceJoint) {
        // Only a joint that may change its length is soft.
        auto& rod = static_cast<b2DistanceJoint&>(*joint);
        const float length = rod.GetLength();
        // SetMaxLength stops at the least length and SetMinLength at the greatest, so one pass
        // isn't enough. From a range of 3 to 5 to a rigid 2, the maximum first stops at 3, the
        // minimum reaches 2, and then the maximum follows.
        rod.SetMaxLength(hertz > 0 ? UNLIMITED : length);
        rod.SetMinLength(hertz > 0 ? 0 : length);
        rod.SetMaxLength(hertz > 0 ? UNLIMITED : length);  // it can't go below the least length
        if (hertz == 0) rod.SetStiffness(0);
    }
    if (joint->GetType() == e_weldJoint && hertz == 0) static_cast<b2WeldJoint&>(*joint).SetStiffness(0);
    refreshSpring(joint);
}

void setLimits(b2Joint* joint, float a, float b) {
    const auto [lower, upper] = std::minmax(a, b);
    switch (joint->GetType()) {
        case e_revoluteJoint:
            return static_cast<b2RevoluteJoint&>(*joint).SetLimits(lower, upper);
        case e_prismaticJoint:
            return static_cast<b2PrismaticJoint&>(*joint).SetLimits(lower, upper);
        case e_wheelJoint:
            return static_cast<b2WheelJoint&>(*joint).SetLimits(lower, upper);
        case e_distanceJoint: {
            auto& rod = static_cast<b2DistanceJoint&>(*joint);
            // Frees the maximum from the old minimum: going from 4 to 6 down to 1 to 2, it would
            // otherwise stop at 4.
            rod.SetMinLength(0);
            rod.SetMaxLength(upper);
            rod.SetMinLength(lower);
            return;
        }
        default:
            return assertion();
    }
}

void rayCast(const b2World* world, b2RayCastCallback* callback, const b2Vec2& from, const b2Vec2& to) {
    if (from.IsValid() && to.IsValid() && b2DistanceSquared(from, to) > 0) world->RayCast(callback, from, to);
}

void setOwner(b2Body* body, Ref* owner) { body->GetUserData().pointer = reinterpret_cast<uintptr_t>(owner); }

Ref* owner(const b2Body* body) { return reinterpret_cast<Ref*>(const_cast<b2Body*>(body)->GetUserData().pointer); }

void setOwner(b2Fixture* fixture, Ref* owner) {
    fixture->GetUserData().pointer = reinterpret_cast<uintptr_t>(owner);
    // A contact may report either side of a chain, and both have to lead to the same object.
    if (b2Fixture* other = otherSideOf(fixture)) other->GetUserData().pointer = reinterpret_cast<uintptr_t>(owner);
}

Ref* owner(const b2Fixture* fixture) {
    return reinterpret_cast<Ref*>(const_cast<b2Fixture*>(fixture)->GetUserData().pointer);
}

}  // namespace engine::physics
