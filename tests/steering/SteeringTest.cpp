/*
 * Checks the steering forces of a vehicle, its frame of reference, its movement and the paths and
 * obstacles it deals with, against values worked out by hand. Most tests set up vehicles with
 * driving and pass a table of named results to check, so a failure names its row. The expected
 * forces rest on the defaults of a new vehicle: radius 0.5, mass 1, top speed 1 and maximum force
 * 0.1. Many of them are a wanted velocity minus the present one, which is why the vehicle's own
 * speed shows up in them.
 */
#include "steering/Obstacle.h"
#include "steering/PolylinePath.h"
#include "steering/Vehicle.h"

#include <gtest/gtest.h>

namespace {

using namespace steering;

constexpr Vec3 AHEAD{0, 0, 1}, BACK{0, 0, -1}, EAST{1, 0, 0}, WEST{-1, 0, 0};  // a new vehicle's side is west

testing::AssertionResult near(const Vec3& is, const Vec3& wanted) {
    // The tolerance leaves room for rounding in float, and for expected values given with five
    // digits.
    if (is.distance(wanted) < 1e-4f) return testing::AssertionSuccess();
    return testing::AssertionFailure() << "it is " << is.x << ", " << is.y << ", " << is.z;
}

Vehicle driving(const Vec3& at, const Vec3& heading, float speed) {
    Vehicle vehicle;
    vehicle.setPosition(at);
    vehicle.rebuildFrame(heading);
    vehicle.setSpeed(speed);
    return vehicle;
}

struct Row {
    const char* what;
    Vec3 is;
    Vec3 wanted;
};

void check(std::initializer_list<Row> rows) {
    for (const Row& row : rows) EXPECT_TRUE(near(row.is, row.wanted)) << row.what;
}

TEST(Steering, AFrameTurnsPlacesIntoItsOwnAndBack) {
    LocalFrame frame;
    frame.setPosition({1, 2, 3});
    frame.rebuildFrame({5, 0, 0});
    LocalFrame rolled;
    rolled.rebuildFrame({0, 0, 2}, {1, 0, 1});
    struct LeftHanded : LocalFrame {
        bool rightHanded() const override { return false; }
    } mirrored;
    mirrored.rebuildFrame(AHEAD);

    // Local coordinates are side, up and forward. From (1, 2, 3) to (3, 3, 7) the offset is (2, 1,
    // 4). With forward along x and side along z this gives 4 to the side, 1 up and 2 forward.
    check({
        {"side", frame.side(), AHEAD},
        {"local", frame.localizePosition({3, 3, 7}), {4, 1, 2}},
        {"global", frame.globalizePosition({4, 1, 2}), {3, 3, 7}},
        {"a quarter turn", frame.localRotateForwardToSide({1, 2, 3}), {-3, 2, 1}},
        {"the same, seen from outside", frame.globalRotateForwardToSide(EAST), BACK},
        {"up is set square to forward", rolled.up(), EAST},
        {"left-handed side", mirrored.side(), EAST},
        {"left-handed up", mirrored.up(), Vec3::up},
    });
}

TEST(Steering, DirectionsAreHeldToConesAndHavePerpendiculars) {
    // The limit is the cosine of the cone's half angle, and the length is kept. A vector of length
    // 5 held to 0.6 gets 3 along the axis and 4 across it, whether it is turned in or out. One
    // already on the right side comes back unchanged.
    check({
        {"inside already", limitDeviationAngle(true, {1, 0, 4}, 0.6f, AHEAD), {1, 0, 4}},
        {"turned in", limitDeviationAngle(true, {5, 0, 0}, 0.6f, AHEAD), {4, 0, 3}},
        {"turned out", limitDeviationAngle(false, {0, 3, 4}, 0.6f, AHEAD), {0, 4, 3}},
        {"nothing", limitDeviationAngle(true, {}, 1, AHEAD), {}},
        {"across y", findPerpendicularIn3d({2, 1, 3}), {-3, 0, 2}},
        {"ties go to x", findPerpendicularIn3d({1, 1, 1}), {0, 1, -1}},
    });
    // The perpendicular is a cross product with the axis of the smallest part, and smallest must
    // mean without the sign. Taken with it, the -1 would win here, and a cross product with the
    // vector's own axis is zero.
    for (const Vec3& down : {WEST, -Vec3::up, BACK}) {
        EXPECT_FLOAT_EQ(findPerpendicularIn3d(down).length(), 1);
        EXPECT_EQ(findPerpendicularIn3d(down).dot(down), 0);
    }
    for (int i = 0; i < 200; ++i) {
        EXPECT_LT(randomVectorInSphere().length(), 1);
        const Vec3 flat = randomVectorOnDisk();
        EXPECT_TRUE(flat.length() < 1 && flat.y == 0);
    }
}

TEST(Steering, AStepIsLimitedSmoothedAndTurnsTheVehicle) {
    const auto velocityAfter = [](float speed, const Vec3& force, float dt) {
        Vehicle vehicle = driving({}, AHEAD, speed);
        vehicle.setMaxForce(4);
        vehicle.setMass(2);
        vehicle.applySteeringForce(force, dt);
        EXPECT_TRUE(near(vehicle.position(), vehicle.velocity() * dt));
        return vehicle.velocity();
    };
    // The force is cut to 4 and divided by the mass of 2. Smoothing then lets through a share of 9
    // * dt, held between 0.15 and 0.4: for the second row 2 * 0.4 * 0.1 = 0.08. A slow vehicle may
    // push only within a cone around its heading, which opens as it gets faster. In the last row
    // its cosine is 1 - 2 * 0.95^20 = 0.28303.
    check({
        {"from rest only ahead", velocityAfter(0, {-2, 0, 0}, 0.1f), {0, 0, 0.04f}},
        {"too much force", velocityAfter(0.5f, {100, 0, 0}, 0.1f), {0.08f, 0, 0.5f}},
        {"a short step", velocityAfter(0.5f, {4, 0, 0}, 0.01f), {0.003f, 0, 0.5f}},
        {"a middling step", velocityAfter(0.5f, {4, 0, 0}, 0.03f), {0.0162f, 0, 0.5f}},
        {"no time, but too fast", velocityAfter(3, {4, 0, 0}, 0), AHEAD},
        {"nearly fast enough to turn",
         driving({}, AHEAD, 0.19f).adjustRawSteeringForce(EAST, 0),
         {0.95911f, 0, 0.28303f}},
    });

    Vehicle braking = driving({}, AHEAD, 1);
    // A braking of 5 is asked for, but the maximum force of 0.1 holds: two seconds take 0.2 off
    // the speed.
    braking.applyBrakingForce(5, 2);
    EXPECT_FLOAT_EQ(braking.speed(), 0.8f);
}

TEST(Steering, InABendItKnowsItsCurvatureAndCanLean) {
    Vehicle vehicle = driving({}, AHEAD, 1);
    vehicle.setMaxForce(1);
    // The small push forward brings the vehicle to its top speed of 1 and keeps it there. The
    // curvature is the sideways acceleration over the speed squared, here 0.5 / 1.
    for (int i = 0; i < 600; ++i) vehicle.applySteeringForce(vehicle.side() * 0.5f + vehicle.forward() * 0.1f, 0.01f);
    EXPECT_NEAR(vehicle.smoothedCurvature(), 0.5f, 0.02f);

    // Taken before banking, which rolls the side along with up.
    const Vec3 inward = vehicle.side();
    vehicle.regenerateLocalSpaceForBanking(vehicle.velocity(), 1);
    EXPECT_NEAR(vehicle.up().dot(inward), 0.126f, 0.005f);

    vehicle.reset();
    vehicle.applySteeringForce({}, 0.1f);
    EXPECT_EQ(vehicle.smoothedCurvature(), 0) << "standing still";
}

TEST(Steering, ByItselfItSeeksFleesAndWanders) {
    Vehicle vehicle = driving({1, 0, 0}, AHEAD, 0.5f);
    // To the target it is (3, 0, 4), less the velocity of (0, 0, 0.5). The clamped forms first
    // shorten that way from 5 to the top speed, to (0.6, 0, 0.8). A change of speed is held to the
    // maximum force, so stopping gives -0.1 and not -0.5.
    check({
        {"seek", vehicle.steerForSeek({4, 0, 4}), {3, 0, 3.5f}},
        {"flee", vehicle.steerForFlee({4, 0, 4}), {-3, 0, -4.5f}},
        {"seek at top speed", vehicle.steerForSeekClamped({4, 0, 4}), {0.6f, 0, 0.3f}},
        {"flee at top speed", vehicle.steerForFleeClamped({4, 0, 4}), {-0.6f, 0, -1.3f}},
        {"a little faster", vehicle.steerForTargetSpeed(0.55f), {0, 0, 0.05f}},
        {"much slower", vehicle.steerForTargetSpeed(0), {0, 0, -0.1f}},
    });

    // Seeded twice alike, so that the wander draws the same two numbers, first for the side and
    // then for up. The x has a minus because the side is west. A huge step ends at the limit of 1.
    std::srand(3);
    const float first = randomSigned(), second = randomSigned();
    std::srand(3);
    EXPECT_TRUE(near(vehicle.steerForWander(0.05f), {-0.6f * first, 0.6f * second, 0}));
    EXPECT_FLOAT_EQ(std::abs(vehicle.steerForWander(1000).x), 1);
}

TEST(Steering, APathMapsPointsAndDistances) {
    const Vec3 corners[] = {{0, 0, 0}, {0, 0, 4}, {0, 0, 4}, {3, 0, 4}};  // one of them twice
    const PolylinePath open(4, corners, 1, false), round(4, corners, 1, true), dot(2, corners + 1, 1, true);
    Vec3 tangent;
    float outside = 0;
    // The rows are evaluated in order, which the second needs: it reads the tangent that the first
    // has just filled in.
    check({
        {"beside the second leg", open.mapPointToPath({2, 0, 7}, tangent, outside), {2, 0, 4}},
        {"its direction", tangent, EAST},
        {"before the start", open.mapPathDistanceToPoint(-1), corners[0]},
        {"at the corner", open.mapPathDistanceToPoint(4), corners[1]},
        {"after it", open.mapPathDistanceToPoint(5), {1, 0, 4}},
        {"beyond the end", open.mapPathDistanceToPoint(99), corners[3]},
        {"on the way home", round.mapPathDistanceToPoint(9.5f), {1.5f, 0, 2}},
        {"the second round", round.mapPathDistanceToPoint(13), {0, 0, 1}},
        {"a path without length", dot.mapPathDistanceToPoint(1), corners[1]},
    });
    EXPECT_FLOAT_EQ(outside, 2);
    EXPECT_FLOAT_EQ(open.mapPointToPathDistance({2, 0, 7}), 6);
    EXPECT_FLOAT_EQ(open.mapPointToPathDistance({9, 0, 4}), 7);
}

TEST(Steering, ItKeepsToItsRoad) {
    const Vec3 ends[] = {{0, 0, 0}, {0, 0, 10}};
    const PolylinePath road(2, ends, 1, false);
    // The second vehicle would be at (2, 0, 5) in two seconds, outside the radius of 1, so it
    // seeks (0, 0, 5). The last one is 5 along the road and aims at 5 + 2, so it gets (-3, 0, 2)
    // less its velocity.
    check({
        {"on it", driving({0, 0, 5}, AHEAD, 1).steerToStayOnPath(2, road), {}},
        {"about to leave it", driving({0, 0, 5}, EAST, 1).steerToStayOnPath(2, road), {-1, 0, 0}},
        {"the right way", driving({0, 0, 5}, AHEAD, 1).steerToFollowPath(1, 2, road), {}},
        {"the wrong way", driving({0, 0, 5}, AHEAD, 1).steerToFollowPath(-1, 2, road), {0, 0, -3}},
        {"beside it", driving({3, 0, 5}, AHEAD, 1).steerToFollowPath(1, 2, road), {-3, 0, 1}},
    });
}

TEST(Steering, ItDrivesRoundTheNearestObstacleInItsWay) {
    Vehicle vehicle = driving({}, AHEAD, 1);
    const SphericalObstacle right(0.5f, {0.6f, 0, 3}), left(0.5f, {-0.6f, 0, 5}), wide(0.5f, {1.1f, 0, 2}),
        behind(0.5f, {0, 0, -3}), around(1.5f, {0, 0, -1});
    // The radii add up to 1, so an obstacle 1.1 aside is missed. One 0.6 aside is touched 0.8
    // before its centre: the right one at 2.2, the left at 4.2, which the times on either side of
    // these distances check at speed 1.
    check({
        {"the nearer of two", vehicle.steerToAvoidObstacles(9, {&left, &wide, &right, &behind}), {-0.1f, 0, 0.075f}},
        {"still far", vehicle.steerToAvoidObstacles(2.1f, {&right}), {}},
        {"none in the way", vehicle.steerToAvoidObstacles(9, {&wide, &behind}), {}},
        {"one by itself", vehicle.steerToAvoidObstacle(4.3f, left), {0.1f, 0, 0.075f}},
        {"that one, still far", vehicle.steerToAvoidObstacle(4.1f, left), {}},
    });
    Vehicle::PathIntersection hit;
    vehicle.findNextIntersectionWithSphere(around, hit);
    EXPECT_TRUE(hit.intersect);
    EXPECT_FLOAT_EQ(hit.distance, 1) << "from inside";
}

TEST(Steering, ItGivesWayToWhoeverItWouldHitFirst) {
    struct Watched : Vehicle {
        void annotateAvoidNeighbor(const Vehicle&, float, const Vec3&, const Vec3&) override { ++threats; }
        int threats = 0;
    } vehicle;
    vehicle.setSpeed(1);
    // The others are held by value, so the pointers in the group stay good for the whole call. The
    // vehicle is in the group itself and must not avoid itself.
    const auto among = [&](std::vector<Vehicle> others) {
        Vehicle::Group group = {&vehicle};
        for (Vehicle& other : others) group.push_back(&other);
        return vehicle.steerToAvoidNeighbors(5, group);
    };
    // Five seconds is as far as it looks ahead. The one at 11 would be met after 5.5 and is left
    // out. Of two, the one met after 2 seconds counts, not the one met after 4.
    check({
        {"alone", among({}), {}},
        {"passing wide", among({driving({2, 0, 4}, BACK, 1)}), {}},
        {"too far off", among({driving({0.3f, 0, 11}, BACK, 1)}), {}},
        {"abreast", among({driving({1.1f, 0, 0}, AHEAD, 1)}), {}},
        {"overlapping", among({driving({0.6f, 0, 0.3f}, AHEAD, 1)}), {-0.6f, 0, 0}},
        {"head on", among({driving({0.3f, 0, 4}, BACK, 1)}), WEST},
        {"the sooner of two", among({driving({0.3f, 0, 8}, BACK, 1), driving({-0.3f, 0, 4}, BACK, 1)}), EAST},
        {"catching up", among({driving({-0.3f, 0, 2}, AHEAD, 0.5f)}), EAST},
        {"a slower one crosses", among({driving({-1, 0, 2}, EAST, 0.5f)}), WEST},
        {"a faster one crosses", among({driving({-4, 0, 2}, EAST, 2)}), {}},
    });
    // The last five rows. The faster vehicle that crosses is a threat too, though no force comes
    // of it, while the overlapping one is handled before threats are looked for.
    EXPECT_EQ(vehicle.threats, 5);
}

TEST(Steering, AFlockPartsAlignsAndGathers) {
    Vehicle vehicle, close = driving({0, 0, -1}, EAST, 1), inSight = driving({0, 0, 4}, EAST, 1),
                     unseen = driving({0, 0, -3}, WEST, 1), far = driving({6, 0, 6}, WEST, 1), twin;
    const Vehicle::Group flock = {&vehicle, &close, &inSight, &unseen, &far};
    // A neighbour is within 1.5 in whatever direction, or within 5 and not behind. So close
    // counts, unseen does not, and far is too far away. The push falls with the distance: 1 from
    // close against 0.25 from the one in sight. One on the same spot has no direction to push in
    // and must not spoil the sum.
    check({
        {"the closer one pushes harder", vehicle.steerForSeparation(5, 0, flock), AHEAD},
        {"alignment", vehicle.steerForAlignment(5, 0, flock), {0.70711f, 0, -0.70711f}},
        {"cohesion", vehicle.steerForCohesion(5, 0, flock), AHEAD},
        {"no neighbour", vehicle.steerForAlignment(5, 0, {&unseen, &far}), {}},
        {"one on the same spot", vehicle.steerForSeparation(5, 0, {&twin, &inSight}), BACK},
    });
}

TEST(Steering, APursuerAimsFurtherAheadTheLongerTheChase) {
    const Vehicle hunter = driving({}, AHEAD, 2);
    const struct {
        Vec3 where;
        Vec3 heading;
        float factor;
    } chases[] = {{AHEAD, BACK, 0.85f}, {AHEAD, EAST, 1.8f}, {AHEAD, AHEAD, 4}, {EAST, BACK, 4},    {EAST, EAST, 0.8f},
                  {EAST, AHEAD, 1},     {BACK, BACK, 2},     {BACK, EAST, 2},   {BACK, AHEAD, 0.5f}};
    // The hunter needs 6 / 2 = 3 seconds to where the quarry is now. The factor stretches or
    // shortens that time by where the quarry is and where it is heading: ahead and going east it
    // is met at 3 * 1.8 = 5.4 east. Adding the hunter's velocity turns the force back into the
    // point aimed at.
    for (const auto& [where, heading, factor] : chases) {
        const Vec3 aim = hunter.steerForPursuit(driving(where * 6, heading, 1)) + hunter.velocity();
        EXPECT_TRUE(near(aim, where * 6 + heading * 3 * factor)) << factor;
    }
    // The limit replaces 5.4 seconds by 1. A quarry that stands would take forever to arrive, so
    // there the limit of 9 also keeps the time finite. At rest on one spot there is no time to
    // work out, and the result must still be zero and not NaN.
    check({
        {"a limit", hunter.steerForPursuit(driving({0, 0, 6}, EAST, 1), 1), {1, 0, 4}},
        {"evasion", hunter.steerForEvasion(driving({0, 0, 6}, EAST, 3), 9), {-6, 0, -8}},
        {"evasion of one who stands", hunter.steerForEvasion(driving({0, 0, 6}, EAST, 0), 9), {0, 0, -8}},
        {"both at rest on one spot", Vehicle().steerForPursuit(Vehicle()), {}},
    });
}

}  // namespace
