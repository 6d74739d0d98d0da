/*
 * Gives level code its tools for obstacles: finding them by name or picture, giving them weight,
 * and attaching them with hinges, rails, springs, ropes and chains of sausages. A joint's partner
 * is the obstacle in nextJointOther_, or the ground when there is none. getJointOtherBody empties
 * that field as it reads it, so a partner has to be set anew before each joint. Effects that last,
 * such as balancing or springing back, are listeners that run before each physics step and belong
 * to the obstacle.
 */
#include "dranbe/model/level/LevelHelper.h"

#include "dranbe/model/Display.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/physics/Physics.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/physics/Joints.h"
#include "engine/skeleton/SkeletonNode.h"
#include "muvex/utils/Assertion.h"
#include "muvex/utils/MathUtils.h"

#include <functional>
#include <utility>

namespace dranbe::model {

using namespace engine;
using namespace muvex;

namespace {

// The cast is unchecked, so the template type and the enum value must name the same kind of joint.
template <class Joint>
Joint* findJoint(const Obstacle* obstacle, b2JointType type) {
    const b2JointEdge* edge = physics::findJoint(obstacle->body, type);
    return edge ? static_cast<Joint*>(edge->joint) : nullptr;
}

// The added shape is not solid: it contributes mass and inertia, while the obstacle goes on
// colliding with the shapes it already had.
void addWeight(b2Body* body, const b2Shape& shape, float density) {
    physics::setType(body, b2_dynamicBody);
    body->SetFixedRotation(false);
    physics::addShape(body, shape, {.density = density, .solid = false});
    body->ResetMassData();
}

// The fraction runs over the obstacle's size, with (0.5, 0.5) in the middle: for a size of 200 by
// 100, (1, 0.5) lies 100 points to the right of it. The body's position is preferred because it
// may have moved. Its rotation is not taken into account.
b2Vec2 pointOf(const Obstacle* obstacle, const Vec2& fraction) {
    const b2Vec2 middle = obstacle->body ? obstacle->body->GetPosition() : b2::toMeters(obstacle->position);
    return middle + b2::toMeters(Vec2(obstacle->getSize()) * (fraction - Vec2(0.5f, 0.5f)));
}

// For as long as the obstacle has its body.
void beforeEachStep(Obstacle* obstacle, std::function<void(b2Body*)> function) {
    b2::steps()->addPreSolveListener(obstacle, [obstacle, function = std::move(function)](float) {
        if (obstacle->body) function(obstacle->body);
    });
}

}  // namespace

Obstacle* LevelHelper::getObstacle(const std::string& name) const {
    const auto found = getObstacles(name);
    return found.empty() ? nullptr : found.front();
}

std::vector<Obstacle*> LevelHelper::getObstacles(const std::string& name) const {
    std::vector<Obstacle*> found;
    for (Obstacle* obstacle : obstacles) {
        if (obstacle->getName() == name) found.push_back(obstacle);
    }
    return found;
}

// A picture matches by any part of its path, a name only as a whole. Matches without a body are
// passed over, so this can return a later obstacle than getObstacle does for the same name.
Obstacle* LevelHelper::getObstacleWithBody(const std::string& text, bool byImage) const {
    for (Obstacle* obstacle : obstacles) {
        const bool matches =
            byImage ? obstacle->getImagePath().find(text) != std::string::npos : obstacle->getName() == text;
        if (matches && obstacle->body) return obstacle;
    }
    return nullptr;
}

Node* LevelHelper::getObstacleNode(const std::string& name) const {
    return display()->getObstacleNode(getObstacle(name));
}

b2RevoluteJoint* LevelHelper::getRotatingJoint(const Obstacle* obstacle) {
    return findJoint<b2RevoluteJoint>(obstacle, e_revoluteJoint);
}
b2PrismaticJoint* LevelHelper::getPrismaticJoint(const Obstacle* obstacle) {
    return findJoint<b2PrismaticJoint>(obstacle, e_prismaticJoint);
}
b2DistanceJoint* LevelHelper::getDistanceJoint(const Obstacle* obstacle) {
    return findJoint<b2DistanceJoint>(obstacle, e_distanceJoint);
}
b2MouseJoint* LevelHelper::getMouseJoint(const Obstacle* obstacle) {
    return findJoint<b2MouseJoint>(obstacle, e_mouseJoint);
}

void LevelHelper::makeDynamic(Obstacle* obstacle, float diameter, float density) {
    addWeight(obstacle->body, physics::circle(diameter / 2), density);
}

void LevelHelper::makeDynamicBox(Obstacle* obstacle, b2Vec2 halfExtents, float density) {
    // Zero extents stand for the obstacle's own size: 200 by 100 points gives half extents of 100
    // by 50, turned into metres.
    if (halfExtents == b2Vec2_zero) halfExtents = b2::toMeters(Vec2(obstacle->getSize()) / 2);
    addWeight(obstacle->body, physics::box(halfExtents), density);
}

b2Body* LevelHelper::getJointOtherBody() {
    // The partner is used up even when it has no body and the ground takes its place.
    const Obstacle* other = std::exchange(nextJointOther_, nullptr);
    return other && other->body ? other->body : b2::ground();
}

b2RevoluteJoint* LevelHelper::createRotatingJoint(Obstacle* obstacle, float speed, float maxTorque, b2Vec2 anchor,
                                                  float range) {
    // A zero anchor means the middle of the body, so the origin of the world cannot be asked for
    // as a hinge point.
    if (anchor == b2Vec2_zero) anchor = obstacle->body->GetPosition();
    b2RevoluteJoint* hinge = b2::createHinge(obstacle->body, getJointOtherBody(), anchor, range);
    hinge->SetMaxMotorTorque(maxTorque);
    // The speed is in degrees per second, so 180 becomes about 3.14 radians. Without a positive
    // speed the hinge turns freely, but its torque limit is already set should the motor be
    // enabled later.
    if (speed > 0) {
        hinge->SetMotorSpeed(MathUtils::toRad(speed));
        hinge->EnableMotor(true);
    }
    return hinge;
}

b2DistanceJoint* LevelHelper::createDistanceJointFromCenter(Obstacle* obstacle, float lengthInPoints, float hertz) {
    b2DistanceJointDef tether;
    tether.bodyA = getJointOtherBody();
    tether.bodyB = obstacle->body;
    tether.localAnchorA = tether.bodyB->GetPosition();
    tether.localAnchorB = tether.bodyA->GetPosition();
    tether.length = b2::toMeters(lengthInPoints);
    auto* joint = b2::createJoint<b2DistanceJoint>(tether);
    physics::setSpring(joint, hertz, 0);
    return joint;
}

b2MouseJoint* LevelHelper::createMouseJointFromCenter(Obstacle* obstacle, float maxForce) {
    return b2::createMouseJoint(getJointOtherBody(), obstacle->body, maxForce);
}

// The anchor is a fraction of the obstacle's size, as in pointOf. A range of a full turn or more
// is handed on as -1. With a spring of 0 it is a plain hinge and no listener is added.
void LevelHelper::createBouncyJoint(Obstacle* obstacle, const Vec2& anchor, float spring, float range) {
    const b2RevoluteJoint* hinge =
        b2::createHinge(obstacle->body, getJointOtherBody(), pointOf(obstacle, anchor), range < 2 * b2_pi ? range : -1);
    if (spring == 0) return;
    // The impulse is given in each step and grows with the joint's angle: 0.2 radians with a
    // spring of 5 makes 1. The search compares addresses only, so the hinge is not read before it
    // is known to be still attached.
    beforeEachStep(obstacle, [hinge, spring](b2Body* body) {
        // The level may have cut the hinge.
        if (physics::findJoint(body, [hinge](const b2JointEdge& edge) { return edge.joint == hinge; }))
            body->ApplyAngularImpulse(hinge->GetJointAngle() * spring, true);
    });
}

// The rail begins at points.min and runs to the right. The offset moves it up or down from the
// obstacle's present height.
b2PrismaticJoint* LevelHelper::createHorizontalPrismaticJoint(Obstacle* obstacle, Range points, float offsetInPoints) {
    const float y = obstacle->body->GetPosition().y + b2::toMeters(offsetInPoints);
    return createRail(obstacle, {b2::toMeters(points.min), y}, {1, 0}, points);
}

b2PrismaticJoint* LevelHelper::createVerticalPrismaticJoint(Obstacle* obstacle, Range points, float offsetInPoints) {
    const float x = obstacle->body->GetPosition().x + b2::toMeters(offsetInPoints);
    return createRail(obstacle, {x, b2::toMeters(points.min)}, {0, 1}, points);
}

b2PrismaticJoint* LevelHelper::createRail(Obstacle* obstacle, const b2Vec2& start, const b2Vec2& axis, Range points) {
    Assertion::make(points.min < points.max);
    b2PrismaticJointDef rail;
    rail.bodyA = getJointOtherBody();
    rail.bodyB = obstacle->body;
    rail.localAnchorA = start;
    rail.localAxisA = axis;
    rail.enableLimit = true;
    // Translation counts from the start of the rail, so points from 100 to 300 allow 0 to 200.
    // Should the run go on after a failed assertion, max keeps the upper limit from falling below
    // the lower one, which stays at its default of 0.
    rail.upperTranslation = b2::toMeters(std::max(points.max - points.min, 0.0f));
    return b2::createJoint<b2PrismaticJoint>(rail);
}

std::vector<b2Body*> LevelHelper::createRope(Obstacle* target, const Rope& rope) {
    // Has to come before getJointOtherBody, which clears nextJointOther_ and with it the place
    // where the rope starts.
    const b2Vec2 start = nextJointOther_ ? pointOf(nextJointOther_, rope.otherAnchor) : b2::ground()->GetPosition();
    const b2Vec2 end = pointOf(target, rope.targetAnchor);
    b2Vec2 direction = end - start;
    // Normalize returns the length and leaves a unit vector. The count is rounded: 3.3 m in
    // segments of 0.5 m is 6.6, so 7 segments. Below half a segment it is 0, and the target is
    // hinged straight to the partner.
    const long count = std::lround(direction.Normalize() / rope.segmentLength);

    std::vector<b2Body*> segments;
    b2Body* previous = getJointOtherBody();
    for (int i = 0; i < count; ++i) {
        b2BodyDef definition;
        definition.type = b2_dynamicBody;
        // Segments lie end to end, each placed by its middle: with 0.5 m the first sits at 0.25 m
        // and the second at 0.75 m.
        definition.position = start + (i + 0.5f) * rope.segmentLength * direction;
        definition.angle = std::atan2(direction.y, direction.x);
        definition.angularDamping = 1;
        b2Body* segment = b2::createBody(definition, nullptr);
        physics::addShape(segment, physics::box({rope.segmentLength / 2, 0.05f}), {.density = rope.density});
        // Without the first joint the rope hangs from the target alone and its other end is loose.
        if (i > 0 || !rope.skipFirstJoint)
            b2::createHinge(previous, segment, start + i * rope.segmentLength * direction, rope.range);
        segments.push_back(previous = segment);
    }
    b2::createHinge(previous, target->body, end, rope.range);
    return segments;
}

// Makes one sausage for each pair of neighbouring points, so 4 points give 3. The first is hinged
// to the partner and each later one to the end of the one before. Nothing holds the far end at the
// last point.
void LevelHelper::createSausages(const std::vector<Vec2>& points) {
    if (!Assertion::make(points.size() >= 2)) return;
    b2Body* previous = getJointOtherBody();
    for (std::size_t i = 1; i < points.size(); ++i) {
        const Vec2 from = points[i - 1], way = points[i] - from;
        const float radius = Sausage::getRadiusForTargetLength(way.length());
        Sausage* sausage = Sausage::create(b2::toMeters(from + way.normalized() * radius), radius);
        sausages.pushBack(sausage);
        for (b2Body* body : sausage->getBodies()) {
            // As FIXED things they meet only sausages, and a sausage that a boost lets through
            // obstacles passes them as well.
            b2::FILTER.setContactType(body, b2::FIXED);
            b2::FILTER.setContactOnlyWith(body, {b2::SAUSAGE});
        }
        b2::createHinge(previous, sausage->getBodies().front(), b2::toMeters(from), 0);
        previous = sausage->getBodies().back();
        display()->addSausageToView(sausage);
    }
}

void LevelHelper::createAngularBalanceJoint(Obstacle* obstacle, float range, Range impulse) {
    beforeEachStep(obstacle, [=, start = obstacle->body->GetAngle()](b2Body* body) {
        if (body->GetAngularVelocity() >= 0.1f) return;
        // The target is drawn anew for each push, up to half the range to either side of the angle
        // at the time of the call: a range of 0.4 gives 0.2 each way. Only the direction comes
        // from it, the strength is random.
        const float target = start + uniformFloat(-range / 2, range / 2);
        body->ApplyAngularImpulse((target > body->GetAngle() ? 1 : -1) * uniformFloat(impulse.min, impulse.max), true);
    });
}

void LevelHelper::createBalanceJoint(Obstacle* obstacle, const b2Vec2& area, Range impulse) {
    beforeEachStep(obstacle, [=, start = obstacle->body->GetPosition()](b2Body* body) {
        // A body moving at 0.25 m/s or more is left to coast. Once slower, it is pushed towards a
        // random point of the area around its starting place, so it hovers there without settling.
        if (body->GetLinearVelocity().Length() >= 0.25f) return;
        const b2Vec2 offset{uniformFloat(-area.x / 2, area.x / 2), uniformFloat(-area.y / 2, area.y / 2)};
        b2Vec2 direction = start + offset - body->GetPosition();
        // Leaves only the direction, so the impulse range alone sets the strength, however far the
        // body has strayed.
        direction.Normalize();
        body->ApplyLinearImpulseToCenter(uniformFloat(impulse.min, impulse.max) * direction, true);
    });
}

void LevelHelper::syncPhysicsWithAnimation(Obstacle* obstacle, const std::string& boneName) {
    auto* skeleton = dynamic_cast<SkeletonNode*>(display()->getObstacleNode(obstacle));
    const SkeletonNode::Bone* bone = skeleton ? skeleton->findBone(boneName) : nullptr;
    if (!bone) return logError("%s has no skeleton with a bone %s", obstacle->getImagePath().c_str(), boneName.c_str());
    endEveryFrame(skeleton);  // or each would follow the other, and a bone that leaves the middle would carry both away
    // The callback belongs to the skeleton, which may outlast the obstacle, so the obstacle is
    // kept alive by a RefPtr and its body is checked in each frame.
    everyFrame(skeleton, [obstacle = RefPtr(obstacle), skeleton, bone](float) {
        if (!obstacle->body) return;
        // Straight into its parent: the way over the screen would add a little rounding in every frame, and drift.
        const Vec2 offset = bone->position * Vec2(skeleton->getScaleX(), skeleton->getScaleY());
        // The offset is scaled along the skeleton's own axes before it is turned. A bone at (10,
        // 0) in an unturned skeleton of scale 2 at (100, 50) puts the body at (120, 50).
        const Vec2 place = skeleton->getPosition() + offset.rotated(-MathUtils::toRad(skeleton->getRotation()));
        physics::setTransform(obstacle->body, b2::toMeters(place), MathUtils::toRad(bone->rotation + 90));
    });
}

}  // namespace dranbe::model
