/*
 * Moves a vehicle and works out the forces that drive it. The steering methods return a wish as a
 * vector and leave the position alone; applySteeringForce turns such a force into acceleration,
 * speed, place and heading. Seeking is the base for path following and pursuit, and fleeing for
 * evasion. The flock methods share one averaging routine. Smoothed values, wander values and the
 * last nearest approach live in state_, so some steering methods change the vehicle even though
 * they don't move it.
 */
#include "steering/Vehicle.h"

#include "steering/Obstacle.h"
#include "steering/Pathway.h"

#include <algorithm>

namespace steering {

namespace {

constexpr float COS_45_DEGREES = 0.707f;

// Moves the accumulator a share of the way to the value. The clamp keeps it from overshooting: 0
// leaves it, 1 replaces it.
template <class Value>
void blendInto(Value& accumulator, const Value& value, float rate) {
    accumulator += (value - accumulator) * std::clamp(rate, 0.0f, 1.0f);
}

// 0: opposite, 1: across, 2: the same way.
int bearing(float cosine) { return cosine < -COS_45_DEGREES ? 0 : cosine > COS_45_DEGREES ? 2 : 1; }

// Endless for one who stands still, unless he is there already.
float travelTime(float distance, float speed) { return distance > 0 ? distance / speed : 0; }

}  // namespace

int Vehicle::serialNumberCounter = 0;

void Vehicle::reset() {
    resetLocalSpace();
    // Smoothed and remembered values go too, or the first steps after a reset would still lean on
    // the old drive.
    state_ = {};
}

// --- Driving ---

void Vehicle::applySteeringForce(const Vec3& force, float dt) {
    // The force is capped after the adjustment, so no override of the direction can exceed
    // maxForce(). Dividing by the mass makes it an acceleration.
    const Vec3 acceleration = adjustRawSteeringForce(force, dt).truncated(maxForce()) / mass();
    // The share is 0.15 at 60 steps a second and at most 0.4 on slow ones. Without the test for
    // dt, the lower limit would blend even when no time has passed.
    if (dt > 0) blendInto(state_.smoothedAcceleration, acceleration, std::clamp(9 * dt, 0.15f, 0.4f));

    const Vec3 newVelocity = (velocity() + state_.smoothedAcceleration * dt).truncated(maxSpeed());
    // The order counts from here: regenerateLocalSpace divides by speed(), and the curvature needs
    // both the new place and the new heading.
    setSpeed(newVelocity.length());
    setPosition(position() + newVelocity * dt);
    regenerateLocalSpace(newVelocity, dt);
    measurePathCurvature(dt);
    // A very slow follower: a step of 0.1 seconds closes 0.6 percent of the gap.
    blendInto(state_.smoothedPosition, position(), 0.06f * dt);
}

void Vehicle::applyBrakingForce(float rate, float dt) { setSpeed(speed() - std::min(speed() * rate, maxForce()) * dt); }

// Keeps a slow vehicle from turning on the spot by holding the force near the forward axis. Above
// a fifth of the top speed the force passes unchanged.
Vec3 Vehicle::adjustRawSteeringForce(const Vec3& force, float) {
    const float slow = 0.2f * maxSpeed();
    if (speed() > slow || force == Vec3::zero) return force;
    const float range = slow > 0 ? speed() / slow : 0;
    // The high power keeps the cone narrow until just below the limit. At half of `slow` the
    // cosine is almost 1, at 0.9 of it about 0.76, or some 41 degrees, and at the limit -1, which
    // allows every direction.
    const float cosine = 1 - 2 * static_cast<float>(std::pow(static_cast<double>(range), 20));
    return limitDeviationAngle(true, force, cosine, forward());
}

void Vehicle::regenerateLocalSpace(const Vec3& newVelocity, float) {
    // A standing vehicle keeps its heading, as a zero velocity has none to offer. The division
    // gives a unit vector because the speed was set to this velocity's length.
    if (speed() > 0) rebuildFrameFromUnitForward(newVelocity / speed());
}

void Vehicle::regenerateLocalSpaceForBanking(const Vec3& newVelocity, float dt) {
    Vec3 leaning = up();
    // Up drifts towards the smoothed acceleration, which tilts the vehicle into a bend. The
    // constant upward part brings it level again when the acceleration fades.
    blendInto(leaning, state_.smoothedAcceleration * 0.05f + Vec3{0, 0.2f, 0}, 3 * dt);
    setUp(leaning.normalized());
    // Up is set before this call because the rebuild takes it as its starting point. The qualified
    // name picks this class's version even if a subclass has its own.
    Vehicle::regenerateLocalSpace(newVelocity, dt);
}

// Curvature is the change of heading per distance driven. A turn of 0.1 radians over 2 units gives
// about 0.05, which is a circle of radius 20.
void Vehicle::measurePathCurvature(float dt) {
    if (dt <= 0) return;
    const float driven = state_.lastPosition.distance(position());
    // Without movement there is nothing to divide by, and the curvature becomes 0.
    const Vec3 turn = driven > 0 ? (state_.lastForward - forward()) / driven : Vec3::zero;
    const Vec3 lateral = turn.perpendicularTo(forward());
    // The difference is old minus new, so it points away from the bend. The sign is therefore
    // turned round: a bend towards side() counts as positive.
    state_.curvature = lateral.dot(side()) < 0 ? lateral.length() : -lateral.length();
    blendInto(state_.smoothedCurvature, state_.curvature, 4 * dt);
    // Stored last, since the lines above still compare with the previous step.
    state_.lastForward = forward();
    state_.lastPosition = position();
}

// --- By itself ---

Vec3 Vehicle::steerForWander(float dt) {
    // Both values walk at random within -1 to 1 and are kept between calls, so the course drifts
    // instead of jittering. At 60 steps a second one step changes a value by at most 0.2.
    for (float* whim : {&state_.wanderSide, &state_.wanderUp}) {
        *whim = std::clamp(*whim + 12 * dt * randomSigned(), -1.0f, 1.0f);
    }
    return side() * state_.wanderSide + up() * state_.wanderUp;
}

// The whole way to the target is taken as the wanted velocity, so the pull grows with distance.
// With the target 10 ahead and a velocity of 4 towards it, the result is 6.
Vec3 Vehicle::steerForSeek(const Vec3& target) const { return target - position() - velocity(); }

Vec3 Vehicle::steerForFlee(const Vec3& target) const { return position() - target - velocity(); }

// Caps the wanted velocity before taking off the present one. A target 100 ahead, a top speed of
// 10 and a velocity of 4 give 6, not 96.
Vec3 Vehicle::steerForSeekClamped(const Vec3& target) const {
    return (target - position()).truncated(maxSpeed()) - velocity();
}

Vec3 Vehicle::steerForFleeClamped(const Vec3& target) const {
    return (position() - target).truncated(maxSpeed()) - velocity();
}

// Pushes forward when too slow and back when too fast. At speed 8 with a target of 5 and a
// maxForce() of 2, the result is 2 backwards.
Vec3 Vehicle::steerForTargetSpeed(float targetSpeed) const {
    return forward() * std::clamp(targetSpeed - speed(), -maxForce(), maxForce());
}

// --- Roads and obstacles ---

Vec3 Vehicle::steerToStayOnPath(float predictionTime, const Pathway& path) {
    // Judges the place expected after predictionTime, so the correction starts before the vehicle
    // leaves the road.
    const Vec3 future = predictFuturePosition(predictionTime);
    Vec3 tangent;
    float outside = 0;
    const Vec3 onPath = path.mapPointToPath(future, tangent, outside);
    // Below 0 the expected place is on the road and nothing needs doing; exactly on the edge it
    // already steers.
    if (outside < 0) return Vec3::zero;
    annotatePathFollowing(future, onPath, onPath, outside);
    return steerForSeek(onPath);
}

Vec3 Vehicle::steerToFollowPath(int direction, float predictionTime, const Pathway& path) {
    // The sign of direction chooses which way along the path to drive. Direction -1, 2 seconds and
    // speed 5 give -10.
    const float lead = static_cast<float>(direction) * predictionTime * speed();
    const Vec3 future = predictFuturePosition(predictionTime);
    const float now = path.mapPointToPathDistance(position());
    const float later = path.mapPointToPathDistance(future);
    // Path distance must grow when driving forwards and shrink when driving backwards.
    const bool rightWay = lead > 0 ? now < later : now > later;

    Vec3 tangent;
    float outside = 0;
    const Vec3 onPath = path.mapPointToPath(future, tangent, outside);
    // Being on the road isn't enough here: a vehicle heading the wrong way is still steered round.
    if (outside < 0 && rightWay) return Vec3::zero;
    // The target lies ahead of the present place on the path, not of the expected one. With now at
    // 30 and a lead of 10, it is the point at 40.
    const Vec3 target = path.mapPathDistanceToPoint(now + lead);
    annotatePathFollowing(future, onPath, target, outside);
    return steerForSeek(target);
}

Vec3 Vehicle::steerToAvoidObstacle(float minTimeToCollision, const Obstacle& obstacle) {
    const Vec3 avoidance = obstacle.avoidanceSteering(*this, minTimeToCollision);
    if (avoidance != Vec3::zero) annotateAvoidObstacle(minTimeToCollision * speed());
    return avoidance;
}

Vec3 Vehicle::steerToAvoidObstacles(float minTimeToCollision, const std::vector<const SphericalObstacle*>& obstacles) {
    PathIntersection nearest;
    for (const SphericalObstacle* obstacle : obstacles) {
        PathIntersection next;
        findNextIntersectionWithSphere(*obstacle, next);
        // The first hit is taken whatever its distance, as there is nothing yet to compare it
        // with. After that a nearer one replaces it.
        if (next.intersect && (!nearest.intersect || next.distance < nearest.distance)) nearest = next;
    }
    const float reach = minTimeToCollision * speed();
    if (!nearest.intersect || nearest.distance >= reach) return Vec3::zero;
    annotateAvoidObstacle(reach);
    // The time limit has been checked above, so this asks for the force directly instead of
    // repeating the search.
    return nearest.obstacle->steeringPast(*this);
}

void Vehicle::findNextIntersectionWithSphere(const SphericalObstacle& sphere, PathIntersection& intersection) const {
    // Cleared first, because the early returns below rely on it to report a miss. They leave the
    // distance unset.
    intersection.intersect = false;
    intersection.obstacle = &sphere;

    // Seen from the vehicle, its course is the z axis, so the meeting points are two values of z.
    const Vec3 center = localizePosition(sphere.center);
    // Adding the vehicle's own radius to the sphere lets the vehicle be treated as a point.
    const float touching = sphere.radius + radius();
    // This equals touching squared minus the squared sideways distance. With the centre at {3, 0,
    // 10} and touching 5 it is 16, so the course enters at 6 and leaves at 14. Below 0 the course
    // misses.
    const float halfChordSquared = center.z * center.z - (center.lengthSquared() - touching * touching);
    if (halfChordSquared < 0) return;
    const float in = center.z - std::sqrt(halfChordSquared);
    const float out = center.z + std::sqrt(halfChordSquared);
    // Both meeting points lie behind the vehicle.
    if (out < 0) return;

    intersection.intersect = true;
    intersection.distance = in <= 0 && out > 0 ? out : in;  // from inside, the way out
}

// --- Traffic ---

Vec3 Vehicle::steerToAvoidNeighbors(float minTimeToCollision, const Group& others) {
    // Contact comes before prediction. A zero answer, as when the touching neighbour is straight
    // ahead, goes on to the search below.
    if (const Vec3 apart = steerToAvoidCloseNeighbors(0, others); apart != Vec3::zero) return apart;

    const Vehicle* threat = nullptr;
    float soonest = minTimeToCollision;
    Vec3 ourFuture, threatFuture;
    for (const Vehicle* other : others) {
        if (other == this) continue;
        const float time = predictNearestApproachTime(*other);
        // The order of the tests matters: the positions are worked out, and state_ overwritten,
        // after the time has passed its checks. A negative time means the nearest approach is
        // over. As soonest shrinks, a later candidate must come sooner to count.
        if (time < 0 || time >= soonest || computeNearestApproachPositions(*other, time) >= 2 * radius()) continue;
        threat = other;
        soonest = time;
        // Copied at once, since the next candidate may overwrite both positions in state_.
        ourFuture = state_.ourNearest;
        threatFuture = state_.hisNearest;
    }
    if (!threat) return Vec3::zero;

    const float steer = dodge(*threat, threatFuture);
    annotateAvoidNeighbor(*threat, steer, ourFuture, threatFuture);
    // The dodge is -1, 0 or 1, so this is a direction across the course, not a force scaled to
    // maxForce().
    return side() * steer;
}

float Vehicle::dodge(const Vehicle& threat, const Vec3& threatFuture) const {
    // Gives -1 when the direction leans towards side(), otherwise 1, so something dead ahead still
    // gets a definite answer.
    const auto awayFrom = [this](const Vec3& direction) { return direction.dot(side()) > 0 ? -1.0f : 1.0f; };
    const float parallelness = forward().dot(threat.forward());
    // Head on, the place where the threat will be decides; on parallel courses, the place where it
    // is now.
    if (parallelness < -COS_45_DEGREES) return awayFrom(threatFuture - position());
    if (parallelness > COS_45_DEGREES) return awayFrom(threat.position() - position());
    // At a crossing the faster one passes behind the slower.
    return threat.speed() <= speed() ? awayFrom(threat.velocity()) : 0;
}

// Answers for the first neighbour in the group that is too close, not for the closest. With radii
// of 1 and 1 and a separation of 0.5, that means nearer than 2.5.
Vec3 Vehicle::steerToAvoidCloseNeighbors(float minSeparation, const Group& others) {
    for (const Vehicle* other : others) {
        const Vec3 offset = other->position() - position();
        if (other == this || offset.length() >= radius() + other->radius() + minSeparation) continue;
        annotateAvoidCloseNeighbor(*other, minSeparation);
        // The forward part is removed, so the vehicle slides aside without braking or speeding up.
        return (-offset).perpendicularTo(forward());
    }
    return Vec3::zero;
}

float Vehicle::predictNearestApproachTime(const Vehicle& other) const {
    const Vec3 relative = other.velocity() - velocity();
    const float relativeSpeed = relative.length();
    // With equal velocities the gap never changes, so now is as near as any other time.
    if (relativeSpeed == 0) return 0;
    // Projects the gap onto the relative motion and divides by its speed. A vehicle 10 ahead
    // coming at 3 while this one drives at 2 meets it in 2 seconds; one moving away gives a
    // negative time.
    return (relative / relativeSpeed).dot(position() - other.position()) / relativeSpeed;
}

float Vehicle::computeNearestApproachPositions(const Vehicle& other, float time) {
    // Both are assumed to go straight on at their present speed. The two places stay in state_ for
    // the caller to pick up.
    state_.ourNearest = position() + forward() * speed() * time;
    state_.hisNearest = other.position() + other.forward() * other.speed() * time;
    return state_.ourNearest.distance(state_.hisNearest);
}

// --- Flocks ---

bool Vehicle::isNeighbor(const Vehicle& other, float minDistance, float maxDistance, float cosMaxAngle) const {
    if (&other == this) return false;
    const Vec3 offset = other.position() - position();
    // Very near ones count even from behind; farther ones must also be in the cone ahead. Squared
    // lengths save the roots.
    if (offset.lengthSquared() < minDistance * minDistance) return true;
    if (offset.lengthSquared() > maxDistance * maxDistance) return false;
    return forward().dot(offset.normalized()) > cosMaxAngle;
}

template <class Measure>
Vec3 Vehicle::towardsMean(float maxDistance, float cosMaxAngle, const Group& flock, const Vec3& own,
                          Measure measure) const {
    Vec3 sum;
    float count = 0;
    for (const Vehicle* other : flock) {
        // Within three radii the angle doesn't matter. This test also leaves the vehicle itself
        // out.
        if (!isNeighbor(*other, 3 * radius(), maxDistance, cosMaxAngle)) continue;
        sum += measure(*other);
        ++count;
    }
    // With nobody near there is no mean, and the answer is zero. Otherwise just the direction
    // counts, so the caller chooses the weight.
    return count > 0 ? (sum / count - own).normalized() : Vec3::zero;
}

Vec3 Vehicle::steerForSeparation(float maxDistance, float cosMaxAngle, const Group& flock) const {
    return towardsMean(maxDistance, cosMaxAngle, flock, Vec3::zero, [this](const Vehicle& other) {
        const Vec3 away = position() - other.position();
        // Dividing by the squared length leaves a pull of 1 over the distance: 0.5 at 2, 0.25 at
        // 4. Two vehicles in the same place would divide by zero, so they add nothing.
        return away.lengthSquared() > 0 ? away / away.lengthSquared() : Vec3::zero;
    });
}

Vec3 Vehicle::steerForAlignment(float maxDistance, float cosMaxAngle, const Group& flock) const {
    // Taking off the own heading leaves the change needed, which is zero once the flock agrees.
    return towardsMean(maxDistance, cosMaxAngle, flock, forward(), [](const Vehicle& one) { return one.forward(); });
}

Vec3 Vehicle::steerForCohesion(float maxDistance, float cosMaxAngle, const Group& flock) const {
    return towardsMean(maxDistance, cosMaxAngle, flock, position(), [](const Vehicle& one) { return one.position(); });
}

// --- Chases ---

Vec3 Vehicle::steerForPursuit(const Vehicle& quarry, float maxPredictionTime) const {
    // How much longer than the straight way the chase will take. Across: the quarry drives against us, across, with us.
    static constexpr float TIME_FACTORS[3][3] = {
        {2, 2, 0.5f},      // it is behind
        {4, 0.8f, 1},      // beside
        {0.85f, 1.8f, 4},  // ahead
    };
    const Vec3 offset = quarry.position() - position();
    const int where = bearing(forward().dot(offset.normalized()));
    const int heading = bearing(forward().dot(quarry.forward()));
    // The straight time is stretched by the table. A quarry 20 ahead and driving with us, at our
    // speed 10, gives 2 seconds times 4, so 8.
    const float time = travelTime(offset.length(), speed()) * TIME_FACTORS[where][heading];
    // The cap also covers a standing chaser, whose time is infinite.
    return steerForSeek(quarry.predictFuturePosition(std::min(time, maxPredictionTime)));
}

Vec3 Vehicle::steerForEvasion(const Vehicle& menace, float maxPredictionTime) const {
    // The menace's speed counts here, because it is the one closing the distance.
    const float time = travelTime(menace.position().distance(position()), menace.speed());
    return steerForFlee(menace.predictFuturePosition(std::min(time, maxPredictionTime)));
}

}  // namespace steering
