/*
 * Tries out six prototypes, each through a fixture that starts it by name and gives typed access
 * to its scene. The tests act by finger and then read the scene's state, or the pixels of a
 * picture where the result is only drawn. Only the hill is computed without the scene.
 */
#include "test/BazierTurn.h"
#include "test/HillGenerator.h"
#include "test/Main.h"
#include "test/SpringRevoluteJoint.h"
#include "test/polygon/LineOnGrid.h"
#include "test/polygon/PolygonOnGrid.h"
#include "test/polygon/RopeWeaving.h"
#include "tests/Game.h"

#include <box2d/b2_body.h>

namespace {

using engine::Vec2;
using Cells = std::set<muvex::IntPoint>;

template <class Kind>
struct Trying : GameTest {
    using GameTest::GameTest;
    // One frame has to pass before a test asks for the scene.
    void SetUp() override {
        ASSERT_TRUE(start());
        run().frame();
    }
    // The cast is unchecked, so the kind given to PROTOTYPE must be the class of the scene that
    // its name starts.
    static const Kind& scene() { return static_cast<const Kind&>(*test::Main::getPrototype()); }
};

#define PROTOTYPE(Fixture, Kind, name)    \
    struct Fixture : Trying<test::Kind> { \
        Fixture() : Trying(name) {}       \
    }
PROTOTYPE(Sled, SpringRevoluteJoint, "test-spring");
PROTOTYPE(Turn, BazierTurn, "test-turn");
PROTOTYPE(Hill, HillGenerator, "test-hill");
PROTOTYPE(Line, LineOnGrid, "test-line");
PROTOTYPE(Polygon, PolygonOnGrid, "test-polygon");
PROTOTYPE(Thread, RopeWeaving, "test-rope");

TEST_F(Sled, APushThrowsTheLeverBackNoFurtherThanItsStopAndTheSpringRightsIt) {
    seconds(1);
    float furthest = 0;
    // The callback writes to a local variable, so it's taken off again before the test ends.
    // Sampling each frame catches the peak of the swing, which the angle at the end no longer
    // shows.
    run().afterEachFrame([&](double) { furthest = std::max(furthest, scene().getLever()->GetAngle()); });
    drag({10, 100}, {310, 100}, 5);
    EXPECT_GT(scene().getSled()->GetLinearVelocity().x, 3);
    seconds(8);
    run().afterEachFrame({});
    EXPECT_LT(b2Distance(scene().getSled()->GetPosition(), {5, 6.5f}), 5) << "it is still in sight";
    EXPECT_NEAR(furthest, 0.52f, 0.06f);
    EXPECT_NEAR(scene().getLever()->GetAngle(), 0, 0.02f);
}

TEST_F(Turn, BothCurvesCutTheCorner) {
    const auto isBlueAt = [](const engine::Image& picture, const Vec2& at) {
        for (int dx = -2; dx <= 2; ++dx) {
            // The picture is 640 by 960 pixels with four bytes each, two pixels to a unit and rows
            // counted from the top: (186, 154) is column 372 in row 652. Points need y of at least
            // 0.5, or the row would be 960, one past the last.
            const auto* pixel = &picture.pixels[4 * ((960 - int(2 * at.y)) * 640 + int(2 * at.x) + dx)];
            if (pixel[2] > 200 && pixel[0] < 60) return true;
        }
        return false;
    };
    // The corner is at (196, 144), and that of the line beside the road at (236, 104).
    const Vec2 onRoad(186, 154), beside(216, 124);
    EXPECT_FALSE(isBlueAt(run().picture(), onRoad));
    drag({100, 300}, {100, 320});
    const engine::Image square = run().picture();
    EXPECT_TRUE(isBlueAt(square, onRoad));
    EXPECT_TRUE(isBlueAt(square, beside));
    drag({100, 300}, {300, 300});
    EXPECT_FALSE(isBlueAt(run().picture(), onRoad));
}

TEST_F(Hill, SmallRisesAndLongDropsTakeTurns) {
    const std::vector<Vec2> hill = test::HillGenerator::createHill({160, 240});
    ASSERT_EQ(hill.size(), 20u);
    for (std::size_t i = 1; i < hill.size(); ++i) {
        const Vec2 step = hill[i] - hill[i - 1];
        EXPECT_NEAR(step.x, 87.5f, 12.5f);
        // Odd steps rise by 2.5 to 15, even ones fall by 40 to 100.
        EXPECT_NEAR(step.y, i % 2 ? 8.75f : -70, i % 2 ? 6.25f : 30);
    }
}

TEST_F(Line, OnlyTheCellsOfTheLatestLineAreLit) {
    run().press({30, 25});
    run().move({300, 400}, 5);
    run().move({70, 50}, 5);
    // Cells 20 units wide fit these sets. The line from (30, 25) enters column 2 at x = 40, row 2
    // at x = 54 and column 3 at x = 60; nothing is left of the way to (300, 400).
    EXPECT_EQ(scene().getGrid()->getLitCells(), (Cells{{1, 1}, {2, 1}, {2, 2}, {3, 2}}));
    run().move({35, 35});
    EXPECT_EQ(scene().getGrid()->getLitCells(), (Cells{{1, 1}}));
    run().move({-50, 25});
    // A finger left of the grid counts as in column 0.
    EXPECT_EQ(scene().getGrid()->getLitCells(), (Cells{{0, 1}, {1, 1}}));
}

TEST_F(Polygon, EdgesLightUpFirstAndFromThreeCornersOnTheInside) {
    // The reference stays bound to the grid's own set, so it shows the state after each drag.
    const Cells& lit = scene().getGrid()->getLitCells();
    drag({55, 55}, {155, 55});
    EXPECT_EQ(lit.size(), 11u);
    drag({155, 100}, {155, 155});
    drag({100, 155}, {55, 155});
    // Both drags start on an edge of the square and end at a corner. Cells are 10 units wide, so
    // 55 to 155 covers 5 to 15, eleven each way.
    EXPECT_EQ(lit.size(), 11u * 11);
    EXPECT_EQ(*lit.begin(), muvex::IntPoint(5, 5));
}

TEST_F(Polygon, AFirstTapCountsTwice) {
    tap(Vec2(55, 55));
    tap(Vec2(95, 55));
    EXPECT_EQ(scene().getPoints(), (std::vector<Vec2>{{55, 55}, {55, 55}, {95, 55}}));
}

TEST_F(Thread, AFingerOnThePegOrGrazingItWindsNothing) {
    drag({150, 150}, {200, 200}, 30);
    drag({200, 300}, {233, 300}, 10);  // 27.7 from the peg's middle
    EXPECT_EQ(scene().getPoints().size(), 1u);
    drag({233, 300}, {260, 300}, 1);
    // The same rope, drawn further right, now cuts deep enough into the peg, whose rim is 30 from
    // (200, 200).
    ASSERT_EQ(scene().getPoints().size(), 2u);
    EXPECT_LT(scene().getPoints()[1].distance({176.57f, 218.74f}), 0.02f);
}

}  // namespace
