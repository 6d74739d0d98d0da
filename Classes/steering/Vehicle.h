#pragma once

#include "steering/LocalFrame.h"

#include <limits>
#include <vector>

namespace steering {

class Obstacle;
class Pathway;
class SphericalObstacle;

// A point of mass that drives along its forward axis. Each `steer…` gives a force that it would like; add up those
// that matter and hand the sum to applySteeringForce.
//
// The behaviours go by the virtual accessors alone, so overriding one of them changes all that use it.
class Vehicle : public LocalFrame {
public:
    using Group = std::vector<Vehicle*>;  // may hold the vehicle itself

    // Where the forward axis runs into a sphere.
    struct PathIntersection {
        bool intersect = false;
        float distance = 0;
        const SphericalObstacle* obstacle = nullptr;
    };

    static int serialNumberCounter;
    int serialNumber() const { return serialNumber_; }
    void reset();  // all but the serial number

    virtual float mass() const { return state_.mass; }
    virtual void setMass(float mass) { state_.mass = mass; }
    virtual float radius() const { return state_.radius; }
    virtual void setRadius(float radius) { state_.radius = radius; }
    virtual Vec3 velocity() const { return forward() * speed(); }
    virtual float speed() const { return state_.speed; }
    virtual void setSpeed(float speed) { state_.speed = speed; }
    virtual Vec3 predictFuturePosition(float time) const { return position() + velocity() * time; }
    virtual float maxForce() const { return state_.maxForce; }
    virtual void setMaxForce(float force) { state_.maxForce = force; }
    virtual float maxSpeed() const { return state_.maxSpeed; }
    virtual void setMaxSpeed(float speed) { state_.maxSpeed = speed; }

    // --- Driving ---
    void applySteeringForce(const Vec3& force, float dt);
    void applyBrakingForce(float rate, float dt);
    // A slow vehicle can't be pushed aside or back: from rest it only goes ahead.
    virtual Vec3 adjustRawSteeringForce(const Vec3& force, float dt);
    virtual void regenerateLocalSpace(const Vec3& newVelocity, float dt);
    void regenerateLocalSpaceForBanking(const Vec3& newVelocity, float dt);  // the same, leaning into bends
    void measurePathCurvature(float dt);

    float curvature() const { return state_.curvature; }  // above 0 in a bend towards the side axis
    float smoothedCurvature() const { return state_.smoothedCurvature; }
    Vec3 smoothedAcceleration() const { return state_.smoothedAcceleration; }
    Vec3 smoothedPosition() const { return state_.smoothedPosition; }

    // --- By itself ---
    Vec3 steerForWander(float dt);
    Vec3 steerForSeek(const Vec3& target) const;
    Vec3 steerForFlee(const Vec3& target) const;
    Vec3 steerForSeekClamped(const Vec3& target) const;  // wishing for no more than its top speed
    Vec3 steerForFleeClamped(const Vec3& target) const;
    Vec3 steerForTargetSpeed(float targetSpeed) const;

    // --- Roads and obstacles: zero when all is well ---
    Vec3 steerToStayOnPath(float predictionTime, const Pathway& path);
    Vec3 steerToFollowPath(int direction, float predictionTime, const Pathway& path);  // direction 1 or -1
    Vec3 steerToAvoidObstacle(float minTimeToCollision, const Obstacle& obstacle);
    Vec3 steerToAvoidObstacles(float minTimeToCollision, const std::vector<const SphericalObstacle*>& obstacles);
    void findNextIntersectionWithSphere(const SphericalObstacle& sphere, PathIntersection& intersection) const;

    // --- Traffic ---
    Vec3 steerToAvoidNeighbors(float minTimeToCollision, const Group& others);
    Vec3 steerToAvoidCloseNeighbors(float minSeparation, const Group& others);
    float predictNearestApproachTime(const Vehicle& other) const;             // below 0 when that is past
    float computeNearestApproachPositions(const Vehicle& other, float time);  // gives their distance
    Vec3 ourPositionAtNearestApproach() const { return state_.ourNearest; }
    Vec3 hisPositionAtNearestApproach() const { return state_.hisNearest; }

    // --- Flocks: unit vectors, or zero without a neighbour ---
    Vec3 steerForSeparation(float maxDistance, float cosMaxAngle, const Group& flock) const;
    Vec3 steerForAlignment(float maxDistance, float cosMaxAngle, const Group& flock) const;
    Vec3 steerForCohesion(float maxDistance, float cosMaxAngle, const Group& flock) const;
    // Anybody nearer than `minDistance`, and those in sight up to `maxDistance`.
    bool isNeighbor(const Vehicle& other, float minDistance, float maxDistance, float cosMaxAngle) const;

    // --- Chases. For one who stands still the prediction is as long as it may be: give a limit then. ---
    Vec3 steerForPursuit(const Vehicle& quarry, float maxPredictionTime = std::numeric_limits<float>::max()) const;
    Vec3 steerForEvasion(const Vehicle& menace, float maxPredictionTime) const;

    // --- For those who draw why it steers as it does ---
    virtual void annotateAvoidObstacle(float /*minDistanceToCollision*/) {}
    virtual void annotatePathFollowing(const Vec3& /*future*/, const Vec3& /*onPath*/, const Vec3& /*target*/,
                                       float /*outside*/) {}
    virtual void annotateAvoidCloseNeighbor(const Vehicle& /*other*/, float /*minSeparation*/) {}
    virtual void annotateAvoidNeighbor(const Vehicle& /*threat*/, float /*steer*/, const Vec3& /*ourFuture*/,
                                       const Vec3& /*threatFuture*/) {}

private:
    struct State {
        float mass = 1;
        float radius = 0.5f;
        float speed = 0;
        float maxForce = 0.1f;
        float maxSpeed = 1;
        float curvature = 0;
        float smoothedCurvature = 0;
        Vec3 lastForward;
        Vec3 lastPosition;
        Vec3 smoothedPosition;
        Vec3 smoothedAcceleration;
        float wanderSide = 0;  // -1 to 1
        float wanderUp = 0;
        Vec3 ourNearest;
        Vec3 hisNearest;
    };

    float dodge(const Vehicle& threat, const Vec3& threatFuture) const;  // along the side axis: -1, 0 or 1
    // The direction from `own` to the mean of what `measure` says of each neighbour.
    template <class Measure>
    Vec3 towardsMean(float maxDistance, float cosMaxAngle, const Group& flock, const Vec3& own, Measure measure) const;

    int serialNumber_ = serialNumberCounter++;
    State state_;
};

}  // namespace steering
