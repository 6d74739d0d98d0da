/*
 * Plays turns through simulated touches and frames, then compares the board, the score and the
 * nodes on screen. A test starts a game, usually lays a board with lay(), moves shapes through the
 * pilot or raw touches, and lets the turn finish before it judges the result. Boards are written
 * top row first, so the last string is row 0, and the cells with one letter form one shape.
 */
#include "tests/games/fennoway/DropGame.h"

namespace {

using engine::Vec2;
using fennoway::Mvc;

using Turns = DropGame;

TEST_F(Turns, NewShapesAreSmallStayOutOfTheLastColumnAndFollowTheirSeed) {
    ASSERT_TRUE(start());
    // Every shape is taken out again before the next turn, so a filling grid can't influence what
    // the seed yields.
    const auto spawns = [](int seed) {
        fennoway::Model model;
        model.setRandomGeneratorSeed(seed);
        model.createGrid(8, 15, false);
        std::vector<shapes::Points> all;
        for (int turn = 0; turn < 200; ++turn) {
            model.spawnTopShapes();
            EXPECT_FALSE(model.getTopShapes().empty());
            for (const auto& shape : model.getTopShapes()) {
                all.push_back(shape->points);
                model.removeShape(shape);
            }
            model.clearTopShapes();
        }
        return all;
    };
    std::set<shapes::Points> forms;
    std::set<int> columns;
    for (const shapes::Points& points : spawns(1)) {
        forms.insert(shapes::patternOf(points));
        for (const auto& point : points) columns.insert(point.x);
        // A shape two rows high must start at row 13: 13 + 2 = 15, flush with the top of the grid.
        EXPECT_EQ(shapes::getOrigin(points).y + shapes::getSize(points).y, 15);
    }
    EXPECT_EQ(forms.size(), 7u);
    EXPECT_EQ(columns, (std::set{0, 1, 2, 3, 4, 5, 6}));
    EXPECT_EQ(spawns(1), spawns(1));
    EXPECT_NE(spawns(1), spawns(2));
}

TEST_F(Turns, ACascadeScoresItsRowsAndBonuses) {
    // In each case z moves into the empty column 0 and drops. In the second it fills row 0, which
    // clears for 100, and the rest of a falls one row. In the last it fills only row 1; k had been
    // resting on f, and with row 1 gone its two upper blocks fall down column 3, complete row 0
    // and leave one behind.
    const struct {
        Rows before;  // the shape at (1, 2) is shifted to the left
        std::string lowestAfter;
        int points;
        int streak;
        const char* banner;
    } cases[] = {
        {{".z......", ".a......", ".abbccd."}, "#######.", 0, 0, nullptr},
        {{".z......", ".a......", ".abbccdd"}, ".#......", 100, 1, nullptr},
        {{".z......", ".z......", ".abbccdd", ".aeeffgg"}, "........", 200 + 300, 2, "ROW x2"},
        {{".z......", ".z......", ".aabbchh", ".dd.ffg."}, "###.###.", 100, 1, nullptr},
        // The first clearing frees the tall shape, whose rest then fills the row below.
        {{".z.k....", ".z.k....", ".aakkchh", ".dd.ffgg"}, "...#....", 200 + 250, 2, "COMBO x2"},
    };
    startAGame();
    for (const auto& [before, lowestAfter, points, streak, banner] : cases) {
        SCOPED_TRACE(testing::PrintToString(before));
        newGame();
        lay(before);
        bool hadBanner = false;
        // A banner can vanish before the turn is over, so every frame is checked. The hook refers
        // to locals of this pass and is therefore replaced before they go.
        run().afterEachFrame([&, banner = banner](double) { hadBanner |= banner && shows(banner); });
        pilot.shift({1, 2}, -1);
        ASSERT_TRUE(pilot.untilItsTurn());
        seconds(1);
        run().afterEachFrame({});

        // Shapes arriving for the next turn also score, 10 a block.
        int forNewShapes = 0;
        for (const auto& shape : Mvc::model()->getTopShapes()) forNewShapes += 10 * shape->points.size();
        EXPECT_EQ(row(0), lowestAfter);
        EXPECT_EQ(layer()->getScore().getPoints(), points + forNewShapes);
        EXPECT_EQ(textOf("score"), std::to_string(points + forNewShapes));
        EXPECT_EQ(layer()->getScore().getHighestStreakIndex(), streak);
        EXPECT_EQ(hadBanner, banner != nullptr);
        expectEveryBlockInItsCell();
    }
}

TEST_F(Turns, AStreakGoesOnFromMoveToMoveUntilOneClearsNothing) {
    startAGame();
    for (int move = 0; move < 3; ++move) {
        lay({".z......", ".abbccdd"});
        const auto color = layer()->getShapeAt({1, 0})->color.color;
        pilot.shift({1, 1}, -1);
        // Shape b starts with two blocks; one block means that the full row has been split up. The
        // row's points come only after that, so the score read below still lacks them.
        ASSERT_TRUE(until([] { return layer()->getShapeAt({2, 0})->points.size() == 1; }));
        EXPECT_EQ(layer()->getShapeAt({1, 0})->color.color, color);
        const int before = layer()->getScore().getPoints();
        ASSERT_TRUE(pilot.untilItsTurn());
        const int gained = layer()->getScore().getPoints() - before, expected[] = {100, 100 + 250, 100 + 400};
        EXPECT_NEAR(gained, expected[move] + 40, 20);  // and two to six new blocks
    }
    // The shapes that drop onto an empty board clear nothing, which ends the running streak but
    // not the highest.
    lay({});
    layer()->spawnTopShapes(false, false);
    pilot.swipeDown();
    ASSERT_TRUE(pilot.untilItsTurn());
    EXPECT_EQ(layer()->getScore().getStreakIndex(), 0);
    EXPECT_EQ(layer()->getScore().getHighestStreakIndex(), 3);
}

TEST_F(Turns, OnlyAShiftThatEndsElsewhereOrASwipeBesideSuchAShapeTakesATurn) {
    // Each way counts from the press point, so {22, 0} and then {-2, 0} ends in the shape's own
    // column. A shift takes hold between 19 and 22, a downward swipe between 14 and 17.
    const struct {
        Vec2 cell;
        std::vector<Vec2> ways;
        std::string lowestRow;
        bool isATurn;
    } cases[] = {
        {{1, 0}, {{19, 0}}, ".##...#.", false},
        {{1, 0}, {{22, 0}}, "..##..#.", true},
        {{1, 0}, {{22, 0}, {-2, 0}}, ".##...#.", false},
        {{1, 0}, {{150, 0}}, "....###.", true},   // as far as the next shape
        {{1, 0}, {{0, -30}}, ".##...#.", false},  // a swipe on a shape that could be shifted
        {{4, 8}, {{0, -14}}, ".##...#.", false},
        {{4, 8}, {{0, -17}}, ".##...#.", true},
        {{-1, 8}, {{0, -60}}, ".##...#.", false},  // beside the board
    };
    startAGame();
    for (const auto& [cell, ways, lowestRow, isATurn] : cases) {
        lay({".aa...b."});
        layer()->spawnCustomShape({{6, 14}});
        const std::size_t nodes = layer()->getGridContainer()->getChildrenCount();
        const Vec2 start = at(cell.x, cell.y);
        run().press(start);
        for (const Vec2& way : ways) run().move(start + way, 20);
        run().release();
        run().frame();
        EXPECT_EQ(row(0), lowestRow);
        // One frame after the release a turn has already locked the input; a drag that came to
        // nothing leaves it open and adds no node.
        EXPECT_EQ(layer()->isInputEnabled(), !isATurn) << lowestRow;
        EXPECT_FALSE(find("band"));
        if (!isATurn) {
            EXPECT_EQ(layer()->getGridContainer()->getChildrenCount(), nodes);
        }
        seconds(2);
        expectEveryBlockInItsCell();
    }
}

TEST_F(Turns, NothingRestsBetweenCellsHoweverHastyThePlayer) {
    startAGame();
    controller()->createGameplayWithAdsScene(180);  // while the board still fades in
    for (int turn = 0; turn < 6; ++turn) {
        const muvex::IntPoint cell = layer()->getShapes().front()->points.front();
        // Shifts go inwards, from column 3 to 4 or from 4 to 3, so they stay on the board. The
        // swipe follows without waiting for the shift to settle.
        if (turn % 2 == 0) pilot.shift(cell, cell.x < 4 ? 1 : -1);
        pilot.swipeDown();
        ASSERT_TRUE(pilot.untilItsTurn());
    }
    seconds(1);
    expectEveryBlockInItsCell();
}

TEST_F(Turns, AShiftThatIsInterruptedStillEndsInOrder) {
    startAGame();
    // Leaves the finger down, holding a over column 2, where nothing lies beneath; the caller
    // decides how the hold ends.
    const auto holdOverAGap = [&] {
        lay({".a......", ".b......"});
        run().press(at(1, 1));
        run().move(at(1, 1) + Vec2(30, 0), 10);
        ASSERT_TRUE(find("band"));
    };
    holdOverAGap();
    run().press(at(1, 0), 1);  // a second finger counts for nothing
    run().move(at(4, 0), 10, 1);
    run().release(1);
    run().frame();
    EXPECT_EQ(row(0), ".#......");
    run().background(5);
    run().release();
    press("resumeButton");
    seconds(1);
    EXPECT_EQ(row(0), ".##.....");
    EXPECT_FALSE(find("band"));

    holdOverAGap();
    layer()->getClock().addRemainingTimeSeconds(-layer()->getClock().getRemainingSeconds());
    seconds(1.1f);
    EXPECT_TRUE(shows("TIME'S UP"));
    EXPECT_FALSE(find("band"));
    expectEveryBlockInItsCell();
}

TEST_F(Turns, APullTintsTheColumnsBelowWaitingShapes) {
    startAGame();
    lay({});
    layer()->spawnCustomShape({{2, 14}});
    const auto tile = [](int x, int y) { return layer()->getCell(x, y)->gridJoinable->getColor(); };
    run().press(at(5, 12));
    run().move(at(5, 12) - Vec2(0, 200), 10);
    seconds(0.5f);
    // Right below the waiting block in row 14 the tile has the full warning colour; some tint is
    // left at row 9 and none at row 7. Column 3 has no block above it.
    EXPECT_EQ(tile(2, 13), fennoway::DAY.warning);
    EXPECT_NE(tile(2, 9), fennoway::DAY.tile);
    EXPECT_EQ(tile(2, 7), fennoway::DAY.tile);
    EXPECT_EQ(tile(3, 13), fennoway::DAY.tile);
    run().release();
    seconds(0.5f);
    EXPECT_EQ(tile(2, 13), fennoway::DAY.tile);
}

TEST_F(Turns, LeavingAtAnyMomentOfACascadeOrAnEndLeavesNothingRunning) {
    startAGame();
    // Tries fifteen moments, from 0 to 308 frames after the move, with the time already used up.
    // It stops early once the end screen is there.
    for (int frames = 0; frames < 330; frames += 22) {
        newGame();
        lay({".z.k....", ".z.k....", ".aakkchh", ".dd.ffgg"});
        layer()->getClock().addRemainingTimeSeconds(-layer()->getClock().getRemainingSeconds());
        pilot.shift({1, 2}, -1);
        run().frames(frames);
        if (find("continueButton")) break;
        controller()->destroyLevel();
        seconds(3);
        EXPECT_EQ(layer()->getChildrenCount(), 1u) << frames;  // the page
        ASSERT_FALSE(find("continueButton")) << frames;
    }
}

}  // namespace
