/*
 * Builds the wall bodies on both sides of the corridor while planets and passages are being added.
 * A line runs from the second-last circle to the last, so both circles have to be there first.
 * addLine clips the line to a rim, joins it by an arc to the previous line on its side and creates
 * the bodies. The side lists keep the lines in order, because the next arc starts where the latest
 * line on that side ended. Later, closeBackSide replaces one arc to shut the entrance, and
 * destroyPath takes a piece away.
 */
#include "vashtel/model/walls/CollisionPathManager.h"

#include "engine/physics/Physics.h"
#include "muvex/utils/Assertion.h"
#include "muvex/utils/MathUtils.h"
#include "vashtel/model/Basics.h"
#include "vashtel/model/Running.h"
#include "vashtel/model/walls/VSHCollisionWorld.h"

namespace vashtel {

using engine::Vec2;
using muvex::Assertion;

namespace {

constexpr float FILLET = 90;   // units that the rounded corner at the way out takes from each of its walls
constexpr int ARC_STEPS = 40;  // of a whole circle

// One end has to lie inside the circle and the other outside, which gives exactly one crossing;
// otherwise the point stays where it was. `moved` may be the same object as `start` or `end`,
// since it is written only after the crossing is found.
void clipTo(const CircleCollisionPath* circle, const Vec2& start, const Vec2& end, Vec2& moved) {
    std::vector<Vec2> crossings;
    muvex::MathUtils::getCircleLineCollisionBetweenPoints(start, end, circle->centre, circle->radius, crossings);
    if (Assertion::make(crossings.size() == 1)) moved = crossings.front();
}

// Walks round in steps of 9 degrees until a point is within about one step of `to`. With `to` 20
// degrees on, points fall at 9 and 18; the one at 18 is less than half a step away, so it is
// dropped and leaves no tiny segment before `to`.
std::vector<Vec2> arcBetween(const CircleCollisionPath* circle, const Vec2& from, const Vec2& to, bool clockwise) {
    constexpr float STEP = 2 * PI / ARC_STEPS;
    const float near = std::sin(STEP) * circle->radius;
    float angle = (from - circle->centre).angle();
    std::vector<Vec2> points{from};
    bool arrived = false;
    for (int i = 0; i < ARC_STEPS && !arrived; ++i) {
        angle += clockwise ? -STEP : STEP;
        points.push_back(circle->centre + Vec2::forAngle(angle) * circle->radius);
        arrived = points.back().distance(to) < near;
    }
    Assertion::make(arrived, "the end isn't on the circle");
    if (points.back().distance(to) < near / 2) points.pop_back();
    points.push_back(to);
    return points;
}

// Shortens the points from their end, but keeps at least two. With points at 0, 50, 100 and 150
// and a length of 90, both 150 and 100 go, then the 10 cut too much are put back, so the end lies
// at 60.
void trimEnd(std::vector<Vec2>& points, float length) {
    while (length > 0 && points.size() >= 3) {
        const Vec2 cut = points.back();
        points.pop_back();
        length -= cut.distance(points.back());
        if (length < 0) points.push_back(points.back() + (cut - points.back()).normalized() * -length);
    }
}

b2Fixture* addSlipperyChain(b2Body* body, const std::vector<Vec2>& points) {
    b2FixtureDef fixture;
    fixture.friction = 0;
    return engine::physics::addChain(body, muvex::allToPhysics(points), false, fixture);
}

}  // namespace

CollisionPathManager* CollisionPathManager::create() { return engine::autoreleased(new CollisionPathManager); }

CircleCollisionPath* CollisionPathManager::addCircle(const Vec2& centre, float radius) {
    auto* circle = engine::autoreleased(new CircleCollisionPath);
    circle->centre = centre;
    circle->radius = radius;
    circle->chainStart = std::exchange(chainStartPending_, false);
    circles_.pushBack(circle);
    return circle;
}

LineCollisionPath* CollisionPathManager::addLine(Vec2& start, Vec2& end, bool clockwise, ConnectionType type) {
    const bool atCorner = type == ConnectionType::StartOnPreviousCircle;
    CircleCollisionPath* previous = nullptr;
    if (Assertion::make(circles_.size() >= 2)) {
        previous = circles_[circles_.size() - 2];
        circles_.back()->clockwise = clockwise;
        clipTo(atCorner ? previous : circles_.back(), start, end, atCorner ? start : end);
    }

    auto* line = engine::autoreleased(new LineCollisionPath);
    line->start = line->lastPoint = start;
    line->end = end;
    line->connectionType = type;

    // In a clockwise passage the line clipped at its end is on side A and the corner line on side
    // B; in a counter-clockwise one they change places.
    const bool onSideA = clockwise != atCorner;
    auto& side = onSideA ? sideALines_ : sideBLines_;
    const LineCollisionPath* arriving = side.empty() ? nullptr : side.back();
    side.pushBack(line);

    float fillet = 0;
    if (previous && previous->chainStart) {
        // No line arrives at the first planet, so its arc waits for the passage's second line and
        // then joins the two starts round the back.
        if (sideALines_.size() == sideBLines_.size()) {
            // With the opposite direction, isLineClockwise holds for the side A line that leaves
            // this circle and not for the side B one, as closeBackSide needs.
            previous->clockwise = !clockwise;
            LineCollisionPath* a = sideALines_.back();
            a->arcBody = createCollision(previous, sideBLines_.back()->start, a->start, true, 0, nullptr);
        }
    } else if (previous && arriving) {
        fillet = atCorner ? FILLET : 0;
        line->arcBody = createCollision(previous, arriving, line, onSideA, fillet);
    }
    line->lineBody = createCollision(line, fillet);
    return line;
}

b2Body* CollisionPathManager::createCollision(const CircleCollisionPath* circle, const Vec2& from, const Vec2& to,
                                              bool clockwise, float trim, LineCollisionPath* line) {
    std::vector<Vec2> points = arcBetween(circle, from, to, clockwise);
    trimEnd(points, trim);
    // Read before the reversal, which would put the arc's beginning last.
    if (line) line->lastPoint = points.back();
    if (clockwise) std::ranges::reverse(points);
    b2Body* body = running::physics()->createSlipperyWall(points);
    running::physics()->setWallFilter(body);
    return body;
}

b2Body* CollisionPathManager::createCollision(const LineCollisionPath* line, float fillet) {
    b2Body* body = engine::physics::createBody(running::physics()->getWorld(), b2BodyDef());
    Vec2 straightFrom = line->start;
    // An arc of just two points can't be trimmed and still ends at the corner, so there is no gap
    // to bridge with a curve.
    if (fillet > 0 && line->lastPoint != line->start) {
        std::vector<Vec2> points;
        const Vec2 curveEnd = line->start + (line->end - line->start).normalized() * fillet;
        muvex::MathUtils::createBazierCurve(line->lastPoint, line->start, curveEnd, points, 0.1f);
        straightFrom = points.back();
        points.push_back(line->end);
        addSlipperyChain(body, points);
        // Done before the plain straight chain is added, so that only the fixtures of the rounded
        // chain carry their own address, which isPassageWall looks for.
        for (b2Fixture* side = body->GetFixtureList(); side; side = side->GetNext()) {
            side->GetUserData().pointer = reinterpret_cast<uintptr_t>(side);
        }
    }
    addSlipperyChain(body, {straightFrom, line->end});
    running::physics()->setWallFilter(body);
    return body;
}

bool CollisionPathManager::isPassageWall(b2Fixture* fixture) {
    return fixture->GetUserData().pointer == reinterpret_cast<uintptr_t>(fixture);
}

bool CollisionPathManager::isLineClockwise(const CircleCollisionPath* circle, const LineCollisionPath* line) {
    return circle->clockwise == (line->connectionType == ConnectionType::StartOnPreviousCircle);
}

b2Body* CollisionPathManager::closeBackSide(CircleCollisionPath* circle, LineCollisionPath* lineA,
                                            LineCollisionPath* lineB) {
    Assertion::make(isLineClockwise(circle, lineA) != isLineClockwise(circle, lineB));
    // From here lineA is the one that a clockwise arc leads to. The new arc joins the last points
    // and not the starts, so it meets rounded corners where their curves begin.
    if (!isLineClockwise(circle, lineA)) std::swap(lineA, lineB);
    VSHCollisionWorld::destroyWall(lineA->arcBody);
    lineA->arcBody = createCollision(circle, lineB->lastPoint, lineA->lastPoint, true, 0, nullptr);
    return lineA->arcBody;
}

void CollisionPathManager::destroyPath(CollisionPath* path) {
    if (auto* line = dynamic_cast<LineCollisionPath*>(path)) {
        // The bodies go first, since erasing the line gives up the manager's hold on it.
        VSHCollisionWorld::destroyWall(line->arcBody);
        VSHCollisionWorld::destroyWall(line->lineBody);
        if (!sideALines_.eraseObject(line)) sideBLines_.eraseObject(line);
    } else if (auto* circle = dynamic_cast<CircleCollisionPath*>(path)) {
        circles_.eraseObject(circle);
    }
}

}  // namespace vashtel
