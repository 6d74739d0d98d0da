#pragma once

#include "dranbe/model/obstacles/Obstacle.h"
#include "dranbe/model/sausage/Sausage.h"

#include <string>
#include <vector>

namespace dranbe::model {

// Holds the things of a level, and is the toolbox with which its class turns them into machinery. Lengths are metres
// and angles radians unless it says otherwise. The builders want obstacles that have a body.
class LevelHelper {
public:
    struct Range {
        float min;
        float max;
    };

    struct Rope {
        float segmentLength;
        Vec2 targetAnchor{0.5f, 0.5f};  // fractions of the obstacle, from its lower left corner
        Vec2 otherAnchor{0.5f, 0.5f};
        float density = 1;
        float range = b2_pi;  // of each hinge
        bool skipFirstJoint = false;
    };

    // Both go with the level.
    RefVector<Obstacle> obstacles;
    RefVector<Sausage> sausages;  // stuck, or for show

    // --- Finding; null when there is none ---
    Obstacle* getFirstObstacle() const { return obstacles.empty() ? nullptr : obstacles.front(); }
    Obstacle* getFirstObstacleWithBody() const { return getObstacleWithBody("", true); }
    Obstacle* getObstacle(const std::string& name) const;
    std::vector<Obstacle*> getObstacles(const std::string& name) const;
    Obstacle* getObstacleWithBody(const std::string& text, bool byImage) const;  // of the image a part will do
    Node* getObstacleNode(const std::string& name) const;
    static b2RevoluteJoint* getRotatingJoint(const Obstacle* obstacle);  // the latest
    static b2PrismaticJoint* getPrismaticJoint(const Obstacle* obstacle);
    static b2DistanceJoint* getDistanceJoint(const Obstacle* obstacle);
    static b2MouseJoint* getMouseJoint(const Obstacle* obstacle);

    // --- Weight, by a further shape that meets nothing. Choose first what the obstacle meets: choosing it afterwards
    // makes all of it untouchable, and a new contact type makes all of it solid, with that shape. ---
    static void makeDynamic(Obstacle* obstacle, float diameter, float density);
    static void makeDynamicBox(Obstacle* obstacle, b2Vec2 halfExtents, float density);  // zero: the obstacle's size

    // --- Joints: to the ground, or once to the obstacle that is named before ---
    void setNextJointOtherBody(Obstacle* other) { nextJointOther_ = other; }
    Obstacle* getJointOtherObstacle() const { return nextJointOther_; }
    b2Body* getJointOtherBody();

    // A motor, clockwise, with degrees a second above 0. Anchor zero: its middle. Range below 0: no limit.
    b2RevoluteJoint* createRotatingJoint(Obstacle* obstacle, float speed, float maxTorque, b2Vec2 anchor, float range);
    b2DistanceJoint* createDistanceJointFromCenter(Obstacle* obstacle, float lengthInPoints, float hertz);
    b2MouseJoint* createMouseJointFromCenter(Obstacle* obstacle, float maxForce);
    // A hinge at a fraction of the obstacle that springs back. From a range of 2π there is no limit.
    void createBouncyJoint(Obstacle* obstacle, const Vec2& anchor, float spring, float range);
    b2PrismaticJoint* createHorizontalPrismaticJoint(Obstacle* obstacle, Range points, float offsetInPoints);
    b2PrismaticJoint* createVerticalPrismaticJoint(Obstacle* obstacle, Range points, float offsetInPoints);
    std::vector<b2Body*> createRope(Obstacle* target, const Rope& rope);  // its segments, towards the target
    void createSausages(const std::vector<Vec2>& points);                 // a string of them, one for each stretch

    // --- Little random pushes whenever it is slow, that keep it near its start ---
    static void createAngularBalanceJoint(Obstacle* obstacle, float range, Range impulse);
    static void createBalanceJoint(Obstacle* obstacle, const b2Vec2& area, Range impulse);

    // The body follows a bone of the skeleton that shows the obstacle.
    static void syncPhysicsWithAnimation(Obstacle* obstacle, const std::string& boneName);

private:
    b2PrismaticJoint* createRail(Obstacle* obstacle, const b2Vec2& start, const b2Vec2& axis, Range points);

    Obstacle* nextJointOther_ = nullptr;
};

}  // namespace dranbe::model
