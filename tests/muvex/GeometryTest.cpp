/*
 * Pins down the results of the geometry helpers with numbers small enough to check by hand:
 * angles, polygons, triangles, curves, lines, boxes, a ring of references and a mask of
 * neighbours. Computed points are compared through At, which forgives rounding, and exact values
 * with plain equality. Some expectations hold on to behaviour that a name does not suggest, so
 * read them before changing a helper. The tests on NotchTest come last and need a stage, because
 * they measure the screen or draw a node.
 */
#include "engine/app/Director.h"
#include "engine/base/AutoreleasePool.h"
#include "engine/scene/RenderTexture.h"
#include "muvex/model/core/vars/BooleanMask.h"
#include "muvex/utils/DataStructureUtils.h"
#include "muvex/utils/MathUtils.h"
#include "muvex/utils/Matrix.h"
#include "muvex/utils/RenderUtils.h"
#include "muvex/utils/Triangulate.h"
#include "muvex/utils/VisibleRect.h"
#include "muvex/utils/collections/RotatingQueue.h"
#include "muvex/utils/collections/Shapes.h"
#include "muvex/utils/geometryhelper.h"
#include "tests/ErrorLines.h"
#include "tests/Stage.h"

#include <gmock/gmock.h>

#include <numbers>

using namespace muvex;
using engine::Rect;
using engine::Vec2;
using testing::ElementsAre;
using Points = std::vector<Vec2>;

namespace engine {

// googletest finds this by the namespace of its argument, so it has to stand in engine; failures
// then show coordinates instead of raw bytes.
void PrintTo(const Vec2& point, std::ostream* out) { *out << "(" << point.x << ", " << point.y << ")"; }

}  // namespace engine

namespace {

MATCHER_P2(At, x, y, "") { return arg.distance(Vec2(x, y)) < 0.01f; }

constexpr float PI = std::numbers::pi_v<float>;

}  // namespace

TEST(Geometry, Angles) {
    // delta is a - b brought into the range from -180 up to, but not including, 180: 10 - 350 =
    // -340, and 360 more is 20. Half a turn is therefore -180 both ways.
    const struct {
        float a, b, delta;
    } TURNS[] = {{10, 350, 20}, {350, 10, -20}, {0, 180, -180}, {180, 0, -180}, {30, 30, 0}, {0, 725, -5}};
    for (const auto& turn : TURNS) {
        EXPECT_FLOAT_EQ(MathUtils::getRotationDeltaDeg(turn.a, turn.b), turn.delta) << turn.a << " " << turn.b;
        // The variant for radians is given degrees here and has to return the same degrees.
        EXPECT_FLOAT_EQ(MathUtils::getRotationDeltaRad(turn.a, turn.b), turn.delta) << turn.a << " " << turn.b;
    }
    EXPECT_FLOAT_EQ(MathUtils::clampAngles(350, 10), 20);
    // std::fmod would keep the sign and return -1; here a whole turn is added.
    EXPECT_FLOAT_EQ(MathUtils::fmod_signed(-1, 360), 359);
    EXPECT_EQ(MathUtils::round(2.5f), 3);
    // Halves go away from zero; rounding by floor(x + 0.5) would give -2.
    EXPECT_EQ(MathUtils::round(-2.5f), -3);

    Vec2 point(2, 1);
    // A quarter turn counter-clockwise: the offset (1, 0) from the centre becomes (0, 1), which
    // lands on (1, 2).
    MathUtils::rotatePointAround(point, PI / 2, {1, 1});
    EXPECT_THAT(point, At(1, 2));
    const AtomicRef<Matrix*> matrix = AtomicRef<Matrix*>::adopt(Matrix::GetFromNormal({0, 1}));
    EXPECT_THAT(matrix->invert()->multiply({3, 4}), At(-4, 3));
}

TEST(Geometry, PolygonsKnowTheirInsideAndTheirTurn) {
    const Points square{{0, 0}, {10, 0}, {10, 10}, {0, 10}};  // counter-clockwise
    Points turned(square.rbegin(), square.rend());
    EXPECT_EQ(MathUtils::computeAreaOfPolygon(square), 100);
    EXPECT_TRUE(MathUtils::ensureClockwise(turned));  // the name says otherwise
    EXPECT_EQ(turned, square);
    MathUtils::ensureCounterClockwise(turned);
    // The sign tells the turn: positive is counter-clockwise, negative clockwise.
    EXPECT_EQ(MathUtils::computeAreaOfPolygon(turned), -100);

    // The notch reaches down to (5, 2), so (5, 1) lies inside below its tip, while (5, 5) lies in
    // the gap.
    const Points notched{{0, 0}, {10, 0}, {10, 10}, {5, 2}, {0, 10}};
    EXPECT_TRUE(MathUtils::pointInPolygon({5, 1}, notched));
    EXPECT_FALSE(MathUtils::pointInPolygon({5, 5}, notched));
    EXPECT_FALSE(MathUtils::pointInPolygon({5, 5}, {}));
    EXPECT_TRUE(MathUtils::isWithinConvexPolygonBounds(square, {5, 5}));
    // A point on the edge does not count as inside.
    EXPECT_FALSE(MathUtils::isWithinConvexPolygonBounds(square, {10, 5}));

    const Rect rect(0, 0, 10, 10);
    // The first flag lets the lower edges count as inside, the second the upper ones, here x = 10.
    EXPECT_TRUE(geometryhelper::containsInRect(rect, {0, 0}, true, false));
    EXPECT_FALSE(geometryhelper::containsInRect(rect, {10, 0}, true, false));
    EXPECT_TRUE(geometryhelper::containsInRect(rect, {10, 0}, true, true));
}

TEST(Geometry, PolygonsFallIntoTriangles) {
    const auto areaOf = [](const Points& corners) {
        float area = 0;
        // Three corners make a triangle. Adding 2 to i, rather than taking 2 from the size, keeps
        // an empty list from wrapping round.
        for (size_t i = 0; i + 2 < corners.size(); i += 3) {
            const float one = MathUtils::computeAreaOfPolygon({corners[i], corners[i + 1], corners[i + 2]});
            // A triangle turned the wrong way would have a negative area and could hide an overlap
            // in the sum.
            EXPECT_GT(one, 0);
            area += one;
        }
        return area;
    };
    // An outline of n corners gives n - 2 triangles: 4 give 2, 6 give 4 and 7 give 5, even where a
    // corner lies on a straight edge.
    const struct {
        Points outline;
        size_t triangles;
        float area;
    } CASES[] = {
        {{{0, 0}, {0, 10}, {10, 10}, {10, 0}}, 2, 100},                            // clockwise
        {{{0, 0}, {10, 0}, {10, 5}, {5, 5}, {5, 10}, {0, 10}}, 4, 75},             // an L
        {{{0, 0}, {10, 0}, {20, 0}, {20, 5}, {10, 5}, {10, 15}, {0, 5}}, 5, 150},  // a corner on a straight edge
    };
    for (const auto& test : CASES) {
        Points corners;
        EXPECT_TRUE(Triangulate::Process(test.outline, corners));
        EXPECT_EQ(corners.size(), test.triangles * 3);
        EXPECT_FLOAT_EQ(areaOf(corners), test.area);
    }
    Points none;
    // Three corners on one line enclose nothing, and two are no polygon: both must fail.
    EXPECT_FALSE(Triangulate::Process({{0, 0}, {5, 0}, {10, 0}}, none));
    EXPECT_FALSE(Triangulate::Process({{0, 0}, {5, 0}}, none));
}

TEST(Geometry, CurvesRunThroughTheirPoints) {
    Points line;
    MathUtils::createBazierCurve({0, 0}, {20, 0}, line);
    ASSERT_EQ(line.size(), 20u);
    // Twenty steps cover the 20 units, so point i lies at x = i. The end is left out, and the last
    // point is at 19.
    for (size_t i = 0; i < line.size(); ++i) EXPECT_THAT(line[i], At(static_cast<float>(i), 0));

    const Points square{{0, 0}, {10, 0}, {10, 10}, {0, 10}};
    Points loop = square, open = square, closed = square, few{{0, 0}, {1, 1}};
    MathUtils::transformToSmoothBazierCurves(loop);
    EXPECT_EQ(loop.size(), 80u);
    // Each corner yields 20 points, and the loop starts at the second corner, not the first.
    for (size_t i = 0; i < 4; ++i) EXPECT_EQ(loop[i * 20], square[(i + 1) % 4]);
    MathUtils::transformToSmoothRadialBazierCurves(open, false);
    MathUtils::transformToSmoothRadialBazierCurves(closed, true);
    // Four corners have three stretches between them when open, 3 * 20 = 60, and a fourth when
    // closed.
    EXPECT_EQ(open.size(), 60u);
    EXPECT_EQ(closed.size(), 80u);
    EXPECT_EQ(closed.front(), square.front());
    // Two points are too few for a curve, and the list is emptied rather than left as it was.
    MathUtils::transformToSmoothRadialBazierCurves(few, true);
    EXPECT_TRUE(few.empty());

    Points quadratic;
    // A step of 0.5 gives t = 0 and t = 0.5 and leaves out the end. Halfway, x is 0.5 * 5 + 0.25 *
    // 10 = 5 and y is 0.5 * 10 = 5.
    MathUtils::createBazierCurve({0, 0}, {5, 10}, {10, 0}, quadratic, 0.5f);
    EXPECT_THAT(quadratic, ElementsAre(At(0, 0), At(5, 5)));
}

TEST(Geometry, LinesOfPointsAreThinnedOut) {
    Points thinned;
    MathUtils::trimToTargetDistance({{0, 0}, {1, 0}, {2, 0}, {10, 0}}, thinned, 5);
    EXPECT_THAT(thinned, ElementsAre(At(0, 0), At(10, 0)));
    Points distinct;
    // The last point repeats the first one, not its neighbour, and goes as well.
    MathUtils::removeDuplicates({{0, 0}, {0, 0}, {1, 0}, {0, 0}}, distinct, true);
    EXPECT_THAT(distinct, ElementsAre(At(0, 0), At(1, 0)));
    Points gaps{{0, 0}, {1, 0}, {3, 0}, {3.5f, 0}, {6, 0}}, none;
    // The gap is measured from the last point kept: 1 is too near to 0, 3 stays, 3.5 is too near
    // to 3, and 6 stays.
    DataStructureUtils::ensureMinimumGapBetweenPoints(gaps, 2);
    EXPECT_THAT(gaps, ElementsAre(At(0, 0), At(3, 0), At(6, 0)));
    DataStructureUtils::ensureMinimumGapBetweenPoints(none, 2);
}

TEST(Geometry, LinesMeetLinesCirclesAndCells) {
    EXPECT_THAT(MathUtils::getLineIntersection({0, 0}, {10, 10}, {0, 10}, {10, 0}), At(5, 5));
    constexpr float NOWHERE = std::numeric_limits<float>::max();
    // Parallel lines never meet, and the largest float in both coordinates says so.
    EXPECT_EQ(MathUtils::getLineIntersection({0, 0}, {1, 1}, {0, 1}, {1, 2}), Vec2(NOWHERE, NOWHERE));

    Points hits;
    // The whole line would meet the circle at x = 7 and x = 13, but 13 lies beyond the end of the
    // stretch.
    MathUtils::getCircleLineCollisionBetweenPoints({0, 0}, {10, 0}, {10, 0}, 3, hits);
    EXPECT_THAT(hits, ElementsAre(At(7, 0)));
    MathUtils::getCircleLineCollisionBetweenPoints({0, 9}, {10, 9}, {10, 0}, 3, hits);
    // This line passes 9 above the centre and misses. The one hit is from the call before, as the
    // list is not cleared.
    EXPECT_EQ(hits.size(), 1u);

    Vec2 touch1, touch2, normal;
    for (const float side : {1.0f, -1.0f}) {
        // The tangent crosses between the circles. By hand, one touches at (1.8, 2.4) and (8.2,
        // -2.4), and the other is its mirror image.
        MathUtils::getTouchingTangentOfTwoCircles({0, 0}, {10, 0}, 3, 3, touch1, touch2, normal, side);
        EXPECT_NEAR(touch1.length(), 3, 0.001f);
        EXPECT_NEAR(touch2.distance({10, 0}), 3, 0.001f);
        EXPECT_NEAR((touch2 - touch1).dot(touch1), 0, 0.001f) << "it only touches";
        EXPECT_LT(touch1.y * touch2.y, 0) << "on opposite sides";
    }

    // Turns the cells into pairs, which the matchers can compare and print, and takes either
    // tracing function.
    const auto cells = [](auto trace, Vec2 from, Vec2 to) {
        std::vector<IntPoint> found;
        trace(from, to, found);
        std::vector<std::pair<int, int>> plain;
        for (const auto& cell : found) plain.emplace_back(cell.x, cell.y);
        return plain;
    };
    using Cell = std::pair<int, int>;
    EXPECT_THAT(cells(MathUtils::raytrace, {0.5f, 0.5f}, {2.5f, 0.5f}),
                ElementsAre(Cell(0, 0), Cell(1, 0), Cell(2, 0)));
    EXPECT_THAT(cells(MathUtils::raytrace, {0.5f, 0.5f}, {0.5f, 0.5f}), ElementsAre(Cell(0, 0)));
    // Cells are found by rounding down, so x = -0.5 is in cell -1. Each step crosses one side: y =
    // 0 first, then x = 0, then y = -1.
    EXPECT_THAT(cells(MathUtils::raytrace, {0.5f, 0.2f}, {-0.5f, -1.5f}),
                ElementsAre(Cell(0, 0), Cell(0, -1), Cell(-1, -1), Cell(-1, -2)));
    // Unlike raytrace, this leaves out an end: three cells for the four columns 0 to 3.
    EXPECT_THAT(cells(MathUtils::bresenhamLineRaytrace, {0, 0}, {3, 1}), testing::SizeIs(3));
    // The order does not follow the direction: the cells start from (0, 0), and (1, 3) is the one
    // left out.
    EXPECT_THAT(cells(MathUtils::bresenhamLineRaytrace, {1, 3}, {0, 0}),
                ElementsAre(Cell(0, 0), Cell(0, 1), Cell(1, 2)));
}

TEST(Geometry, BoxesRoundPointsMoveAndGrow) {
    Points points{{20000, 4}, {20010, 14}};
    EXPECT_EQ(RenderUtils::getRectFromPoints(points), Rect(20000, 4, 10, 10));
    // With no points the start values remain: a corner at 10000 and a size of 0 - 10000. Real
    // points beyond 10000, as above, must still give their true box.
    EXPECT_EQ(RenderUtils::getRectFromPoints({}), Rect(10000, 10000, -10000, -10000));
    // The middle of the box, (20005, 9), becomes the origin.
    RenderUtils::offsetPointsToPivot(points, {0.5f, 0.5f});
    EXPECT_THAT(points, ElementsAre(At(-5, -5), At(5, 5)));
    // The width of 10 grows to 40, and the same factor of 4 applies to the height.
    RenderUtils::stwPoints(points, 40);
    EXPECT_THAT(points, ElementsAre(At(-20, -20), At(20, 20)));
    {
        ErrorLines errors;
        // No width means no factor to reach 40, so the points stay as they are and one error is
        // logged.
        Points upright{{1, 0}, {1, 9}};
        RenderUtils::stwPoints(upright, 40);
        EXPECT_THAT(upright, ElementsAre(At(1, 0), At(1, 9)));
        EXPECT_EQ(errors.count(), 1u);
    }
    EXPECT_THAT(RenderUtils::getClosestPoint({{4000, 0}, {0, 3000}, {9, 9}}, {0, 0}), At(9, 9));
    EXPECT_EQ(RenderUtils::getClosestPoint({{4000, 0}}, {0, 0}), Vec2()) << "too far away";
    // An empty list also gives the origin, so the result alone cannot tell it from a real point
    // there.
    EXPECT_EQ(RenderUtils::getClosestPoint({}, {5, 5}), Vec2());

    // The box grows by 10 each way, and the pivot in the middle puts half of that on either side.
    EXPECT_EQ(RenderUtils::scaleRectBy({0, 0, 10, 10}, {0.5f, 0.5f}, 2, true), Rect(-5, -5, 20, 20));
    Rect box(0, 0, 10, 10);
    // The second box spans x from -5 to 0 and y from 2 to 22; together they reach from (-5, 0) to
    // (10, 22).
    RenderUtils::mergeBox(box, {-5, 2, 5, 20});
    EXPECT_EQ(box, Rect(-5, 0, 15, 22));
    // The margin goes inwards on both sides: 15 - 2 * 1 = 13 and 22 - 2 * 2 = 18.
    RenderUtils::addMargin(box, {1, 2});
    EXPECT_EQ(box, Rect(-4, 2, 13, 18));
    // 7.5 / 5 = 1.5 rounds up to 2 and gives 10; -7 / 5 = -1.4 rounds to -1 and gives -5.
    EXPECT_THAT(RenderUtils::snapToGrid({7.5f, -7}, 5), At(10, -5));
    for (const auto& [n, power] : {std::pair{0, 0}, {1, 1}, {5, 8}, {1024, 1024}}) {
        EXPECT_EQ(RenderUtils::getNextPOT(static_cast<uint64_t>(n)), static_cast<uint64_t>(power));
    }
}

TEST(Geometry, LightsRunRoundARectangle) {
    RectShapeTranversal lights({10, 4}, {0, 0}, false);
    EXPECT_THAT(lights.getPosition(), At(0, 4));
    lights.advance(10);
    EXPECT_THAT(lights.getPosition(), At(10, 4));
    lights.advance(2);
    EXPECT_THAT(lights.getPosition(), At(10, 2));
    // The way is clockwise from the top left: 2 down to the corner, then the other 3 to the left
    // along the bottom.
    lights.advance(5);
    EXPECT_THAT(lights.getPosition(), At(7, 0));
    lights.setClosestPoint({-3, 1});
    lights.advance(0);
    EXPECT_THAT(lights.getPosition(), At(0, 1));
    // From inside, the nearest side wins: the top is 1.5 away, the bottom 2.5. advance(0) then
    // works out the position.
    lights.setClosestPoint({5, 2.5f});
    lights.advance(0);
    EXPECT_THAT(lights.getPosition(), At(5, 4));
    EXPECT_EQ(lights.getLength(0), 28);

    RectShapeTranversal flat(true);  // of no size at all, or of one side only
    flat.advance(5);
    flat.reset({10, 0}, {0.5f, 0.5f}, false);
    // One lap is 10 + 0 + 10 + 0 = 20, so this is many laps, and the sides of no length must not
    // stop it.
    flat.advance(1005);
    EXPECT_LE(std::abs(flat.getPosition().x), 5);
}

TEST(Geometry, AFullRingLosesItsOldestOrGrows) {
    std::vector<AtomicRef<engine::Ref*>> things;
    for (int i = 0; i < 5; ++i) things.emplace_back(autoreleased(new engine::Ref));
    const auto number = [&](engine::Ref* thing) {
        return std::find(things.begin(), things.end(), thing) - things.begin();
    };
    const auto contents = [&](RotatingQueue::Policy policy) {
        const AtomicRef<RotatingQueue*> ring = autoreleased(new RotatingQueue(3, policy));
        for (const auto& thing : things) ring->push(thing);
        // Takes off the newest and puts it back, which must leave the order as it was; shift()
        // then takes from the oldest end.
        ring->push(ring->pop());
        std::vector<std::ptrdiff_t> order;
        while (!ring->isEmpty()) order.push_back(number(ring->shift()));
        return order;
    };
    EXPECT_THAT(contents(RotatingQueue::Policy::Replace), ElementsAre(2, 3, 4));
    EXPECT_THAT(contents(RotatingQueue::Policy::Expand), ElementsAre(0, 1, 2, 3, 4));
    engine::AutoreleasePool::drain();
    // The list's own reference is the only one left, so the rings have let go of what they
    // replaced and what they handed out.
    for (const auto& thing : things) EXPECT_EQ(thing->getReferenceCount(), 1u);
}

TEST(Geometry, AMaskOfNeighboursReadsLikeAMap) {
    Pivot9x9BooleanMask mask{{0, 0}, {1, 1}};
    // Bits count from the lower left, three to a row: the middle is bit 4 and (1, 1) is bit 8, so
    // 16 + 256 = 272. The text puts the top row first.
    EXPECT_EQ(mask.getMaskValue(), 272);
    EXPECT_EQ(mask.toString(), "0 0 1\n0 1 0\n0 0 0");
    mask.invert();
    // All nine bits are 511, and 511 - 272 = 239.
    EXPECT_EQ(mask.getMaskValue(), 239);
    EXPECT_FALSE(mask.get(BooleanMask::getKey(4) | BooleanMask::getKey(3))) << "both must be set";
}

namespace {

// A phone whose notch takes a tenth of the height.
struct NotchTest : Stage {
    // The reset comes after the stage is set up, so that the visible area is measured with the
    // notch.
    NotchTest() : Stage({.safeTop = 96}) { VisibleRect::reset(); }
};

}  // namespace

TEST_F(NotchTest, PlacesOnTheScreenKeepClearOfTheNotch) {
    // The notch takes 48 of the 480, which leaves 432 as the top for everything below.
    EXPECT_THAT(VisibleRect::top(), At(160, 432));
    EXPECT_THAT(VisibleRect::percent(0.25f, 0.5f), At(80, 216));
    EXPECT_THAT(VisibleRect::rightBottom(), At(320, 0));
    float height = 10;
    VisibleRect::scaleVToView(height);
    // The value is read as a percentage of the visible height: 10 percent of 432.
    EXPECT_FLOAT_EQ(height, 43.2f);
    EXPECT_FLOAT_EQ(VisibleRect::getNoBorderZoomRatio(), 1);
    // Keeps the measurements with the notch from reaching later tests.
    VisibleRect::reset();
}

TEST_F(NotchTest, NodesAreDrawnIntoPicturesFromTheirMiddle) {
    auto* node = engine::Node::create();
    node->setContentSize({10, 10});
    node->setPosition(7, 7);
    node->addChild(engine::Node::create());
    EXPECT_TRUE(RenderUtils::createRenderTexture(64, 64, {0.5f, 0.5f}, node));
    // Drawing puts the node elsewhere for a moment, so its own position has to be back afterwards.
    EXPECT_EQ(node->getPosition(), Vec2(7, 7));
    RenderUtils::setEnableRecursiveCascading(node, true);
    EXPECT_TRUE(node->getChildren()[0]->isCascadeColorEnabled());
}
