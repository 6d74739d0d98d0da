/*
 * Builds a chain of small overlapping circles in a Box2D world and draws it after a finger. Half
 * of the links start out enabled, the rest wait disabled as a reserve. Before each solving step
 * the last link is pulled towards the end peg, and a reserve link joins in when the gap grows too
 * wide. Places come in as points of the layer, while bodies, forces and lengths are in metres.
 */
#include "ovrandel/model/physics/Rope.h"

#include "engine/physics/Joints.h"
#include "engine/physics/Shapes.h"
#include "muvex/utils/MathUtils.h"
#include "muvex/utils/render/nodehelper.h"
#include "ovrandel/model/Drag.h"
#include "simulation/model/World.h"

namespace ovrandel::model::physics {

using simulation::SCALE;

namespace {

constexpr float LINK_POINTS = 5;
constexpr float LINK = SCALE.toMeters(LINK_POINTS);  // its diameter; links overlap by half
constexpr float SLACK = 0.5f;                        // metres

b2Vec2 directionOf(b2Vec2 way) {
    // Normalize leaves a vector of almost no length as it is, so two bodies in one place give no
    // direction rather than a division by zero.
    way.Normalize();
    return way;
}

// The joint by which a link hangs on the one before it.
b2Joint* jointBefore(b2Body* link) {
    // A link is body B in the joint to its predecessor and body A in the one to its successor. New
    // joints must keep that order, or this finds the wrong one.
    const b2JointEdge* before =
        engine::physics::findJoint(link, [link](const b2JointEdge& edge) { return edge.joint->GetBodyB() == link; });
    return before ? before->joint : nullptr;
}

}  // namespace

Rope* Rope::create(engine::Node* layer, muvex::CollisionWorld* world) {
    auto* rope = engine::autoreleased(new Rope);
    rope->init(layer, world);
    return rope;
}

void Rope::init(engine::Node* layer, muvex::CollisionWorld* world) {
    world_ = world->getWorld();
    startPivot_.position = engine::Vec2(muvex::nodehelper::vs) / 2;
    startPivot_.createBody(world_);
    endPivot_.position = startPivot_.position + engine::Vec2(100, 0);
    endPivot_.createBody(world_);
    engine::physics::setType(endPivot_.body, b2_dynamicBody);
    // Needs both pegs' bodies, whose positions give the chain its start and direction.
    createLinks();

    // Added after the links exist, because pull reads the last of them.
    world->getCollisionWorldTimeStepSupplier()->addPreSolveListener(this, [this](float) { pull(); });
    // The finger places the end peg directly. No joint ties the links to it; they follow only
    // through the force in pull.
    followDrags(layer, pending_.guard([this](const engine::Vec2& to) {
        engine::physics::setTransform(endPivot_.body, SCALE.toMeters(to), 0);
    }));
}

void Rope::createLinks() {
    const b2Vec2 start = startPivot_.body->GetPosition();
    const b2Vec2 along = directionOf(endPivot_.body->GetPosition() - start);
    // A hair more, or a middle of the screen that is no whole number could cost a link.
    const int count = static_cast<int>(startPivot_.position.distance(endPivot_.position) / LINK_POINTS + 0.001f);
    // For pegs 100 points apart this is 20 links of 5 points, so 100 points in metres.
    fullLength_ = static_cast<float>(count) * LINK;

    b2Body* previous = startPivot_.body;
    for (int i = 0; i < 2 * count; ++i) {
        b2BodyDef definition;
        definition.type = b2_dynamicBody;
        // Centres lie half a diameter apart, so the 20 enabled links cover 50 of the 100 points
        // and the 20 in reserve the other 50.
        definition.position = start + LINK * 0.5f * static_cast<float>(i + 1) * along;
        definition.angularDamping = i == 0 ? 100 : 1;
        definition.enabled = i < count;
        b2Body* link = createLink(definition, i == 0 ? 50 : 0.5f, 1);
        join(std::exchange(previous, link), link);
        // The reserve keeps the order of the chain, so its front is the link that hangs on the
        // last enabled one.
        i < count ? links_.push_back(link) : reserveLinks_.push_back(link);
    }
}

b2Body* Rope::createLink(const b2BodyDef& definition, float density, float friction) {
    b2Body* link = engine::physics::createBody(world_, definition);
    engine::physics::addShape(link, engine::physics::circle(LINK / 2), {density, friction});
    return link;
}

// Stiffly, except on the start's knob.
void Rope::join(b2Body* previous, b2Body* link) {
    b2RevoluteJointDef joint;
    joint.bodyA = previous;
    joint.bodyB = link;
    // A quarter of a diameter on either side puts the centres half a diameter apart, as
    // createLinks lays them out.
    joint.localAnchorA = {LINK / 4, 0};
    joint.localAnchorB = {-LINK / 4, 0};
    // Both limit angles keep their default of 0, so the limit allows no bend at all.
    joint.enableLimit = previous != startPivot_.body;
    engine::physics::createJoint(world_, joint);
}

void Rope::pull() {
    // There is always a last link: createLinks makes 20 and popBody leaves at least one.
    const b2Vec2 way = endPivot_.body->GetPosition() - links_.back()->GetPosition();
    links_.back()->ApplyForceToCenter(way, true);  // a newton for each metre
    // At most one link per step, and none once the reserve is used up.
    if (way.Length() - fullLength_ > SLACK && !reserveLinks_.empty()) feedOut();
}

void Rope::feedOut() {
    b2Body* last = links_.back();
    b2Body* link = reserveLinks_.front();
    reserveLinks_.pop_front();

    // After addBody or popBody the chain ends elsewhere than where the reserve hung.
    if (b2Joint* joint = jointBefore(link); !joint || joint->GetBodyA() != last) {
        if (joint) engine::physics::destroyJoint(joint);
        // Half a diameter on and at the same angle, which already fits the anchors and the zero
        // limit of the new joint.
        engine::physics::setTransform(link, last->GetWorldPoint({LINK / 2, 0}), last->GetAngle());
        join(last, link);
    }
    link->SetEnabled(true);
    links_.push_back(link);
}

void Rope::addBody(const engine::Vec2& towards) {
    b2Body* last = links_.back();
    // A whole diameter, not half as in createLinks: the two circles just touch, and the hinge sits
    // where they meet.
    const b2Vec2 step = LINK * directionOf(SCALE.toMeters(towards) - last->GetPosition());
    b2BodyDef definition;
    definition.type = b2_dynamicBody;
    definition.position = last->GetPosition() + step;
    definition.fixedRotation = true;
    definition.bullet = true;
    links_.push_back(createLink(definition, 0.1f, 0));

    engine::physics::createHinge(last, links_.back(), last->GetPosition() + 0.5f * step, muvex::MathUtils::toRad(10));
    destroyMouseJoint();
}

void Rope::destroyMouseJoint() {
    // The list is emptied before the joints go, so a second call finds nothing to destroy.
    for (b2Joint* joint : std::exchange(mouseJoints_, {})) engine::physics::destroyJoint(joint);
}

void Rope::popBody() {
    if (links_.size() < 2) return;
    // Before the body, since Box2D destroys a body's joints along with it and a joint still listed
    // would then be destroyed twice.
    destroyMouseJoint();
    engine::physics::destroyBody(links_.back());
    links_.pop_back();
}

}  // namespace ovrandel::model::physics
