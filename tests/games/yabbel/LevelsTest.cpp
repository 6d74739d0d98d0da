/*
 * Levels are played here through the pilot, or by raw presses and drags where timing or aim
 * matters, and then model, view and stored progress are compared. Many tests act in the middle of
 * something, such as a refill, a lesson or the last moment of a time bar, so the seconds and
 * frames between two steps are part of what is tested. Several start or deal again inside a loop,
 * which gives each round a fresh board.
 */
#include "tests/games/yabbel/CardGame.h"

#include <set>

namespace {

using engine::Vec2;

using Levels = CardGame;

// The parameter is the index of the first level in a stretch. One game plays the whole stretch, so
// going on from level to level is tested too.
struct EveryLevel : CardGame, testing::WithParamInterface<int> {
    static constexpr int AT_A_TIME = 20;
};

TEST_P(EveryLevel, CanBeWonByDrags) {
    startAt(GetParam());
    for (int index = GetParam(); index < GetParam() + AT_A_TIME; ++index) {
        SCOPED_TRACE("level " + std::to_string(index + 1));
        ASSERT_TRUE(pilot.untilItsTurn());
        const bool hasBar = find("levelBar");
        // Indices count from 0, so the bar comes with level 7.
        EXPECT_EQ(hasBar, index >= 6);
        // The loop ends when the pilot gets no further turn, which is how a won level shows. The
        // limit of 40 stops a level that can't be finished from running on.
        for (int matches = 0; pilot.untilItsTurn(); ++matches) {
            ASSERT_LT(matches, 40);
            if (hasBar) expectASoundBoard();
            ASSERT_TRUE(pilot.makeMatch());
        }
        seconds(0.2f);
        if (hasBar) {
            EXPECT_EQ(fillOf("levelBar"), 1);
        }
        ASSERT_TRUE(untilShown("levelComplete") && untilUncovered());
        // Progress must already be stored while the completion screen is up, before the tap that
        // leads on.
        ASSERT_EQ(engine::KeyValueStore::get().getInt("levelIndexPersistenceKey"), index + 1);
        ASSERT_TRUE(pilot.tapToContinue());
    }
}

// The stretches begin at 0, 20, 40 and so on, below LISTED_LEVELS. The step must equal AT_A_TIME,
// or levels would be skipped or played twice.
INSTANTIATE_TEST_SUITE_P(From, EveryLevel, testing::Range(0, yabbel::LevelPlan::LISTED_LEVELS, EveryLevel::AT_A_TIME));

TEST_F(Levels, WhatHangsOverAGapFallsByOneRowAndTheTopGrowsAnew) {
    // Each pair is a board before and after one step, top row first. In {".", "a"} the free top
    // cell gets a new shape, which is read first and so becomes "a", while the old one turns into
    // "b". A shape high over a gap still falls by a single row, as the third case shows.
    const std::pair<Rows, Rows> cases[] = {
        {{"aa", "..", "bb"}, {".a", "bb", "cc"}},  // the left gap at the top opens after its turn
        {{"aa", ".b", "cb"}, {".a", "bc", "dc"}},  // the loose half breaks off
        {{"a", ".", ".", "b"}, {".", "a", ".", "b"}},
        {{".", "a"}, {"a", "b"}},
        {{"aa", "a.", "aa", ".."}, {".a", "bb", "b.", "bb"}},  // a hook takes its hollow along
        {{"ab", "ab"}, {"ab", "ab"}},
    };
    startAt(0);
    controller()->destroyLevel();
    for (const auto& [before, after] : cases) {
        model()->init();
        // New shapes of one cell make the outcome certain: each refilled cell gets a letter of its
        // own.
        model()->setShapeSizeRange({1, 1});
        model()->createGrid(before.front().size(), before.size(), false);
        std::map<char, shapes::Points> cells;
        // The rows are written from the top but y counts from the bottom, hence the reversed
        // access: y = 0 takes the last string.
        for (const auto& cell : model()->getGrid()->getCells())
            cells[before.rbegin()[cell.y][cell.x]].emplace_back(cell.x, cell.y);
        // Gaps must not become a shape of their own.
        cells.erase('.');
        for (const auto& [letter, points] : cells) model()->generateShapeOnGrid(points);

        shapes::model::Shapes moved;
        model()->moveGapsDown(moved);
        // Only the board without gaps stays as it is, and only there may nothing be reported as
        // moved.
        EXPECT_EQ(moved.empty(), before == after);
        EXPECT_EQ(rowsOf(model()), after);
        model()->destroy();
    }
}

TEST_F(Levels, ALevelIsDealtAlikeEachTimeAndByItsOwnPlan) {
    const struct {
        int index, side;
        std::size_t largestShape;
    } cases[] = {{3, 3, 4},  {5, 4, 4},  {6, 4, 4},  {17, 4, 5},         {18, 5, 4},
                 {27, 6, 5}, {39, 7, 6}, {40, 6, 6}, {999'999'999, 6, 6}};
    startAt(0);
    std::set<Rows> boards;
    for (const auto& [index, side, largestShape] : cases) {
        controller()->destroyLevel();
        controller()->loadLevel(index);
        const Rows board = rowsOf(model());
        // Copied before the match, since afterwards another target takes this one's place.
        const shapes::Points pattern = target()->shape->points;
        EXPECT_EQ(std::ssize(board), side);
        for (const auto& shape : model()->getShapes()) EXPECT_LE(shape->points.size(), largestShape);
        boards.insert(board);

        match(1);
        press("restartButton");
        // A restart must deal the same board and the same target, although a match has changed
        // both.
        EXPECT_EQ(rowsOf(model()), board);
        EXPECT_EQ(target()->shape->points, pattern);
    }
    // A set keeps equal boards once, so a full count means that no two of these levels are dealt
    // alike.
    EXPECT_EQ(boards.size(), std::size(cases));
}

TEST_F(Levels, WhoFollowsTheHandOnlyRoughlyFindsThePlace) {
    // The second number is how far above or below its place the form is dropped. 14 is just under
    // half of a block's 32, so the nearest cell is still the right one.
    for (const auto& [lesson, miss] : {std::pair(0, 14), {0, -14}, {1, 0}, {2, 0}}) {
        SCOPED_TRACE("lesson " + std::to_string(lesson + 1));
        startAt(lesson);
        while (pilot.untilItsTurn()) {
            seconds(0.3f);  // it glides to the next form
            // The start values lie at the opposite ends, so the first finger positions replace
            // them. The lowest point found is where the hand picks the form up, the highest where
            // it drops it.
            Vec2 low(0, 480), high;
            for (int frame = 0; frame < 130; ++frame) {
                const Vec2 finger = find("finger")->getPosition();
                low = finger.y < low.y ? finger : low;
                high = finger.y > high.y ? finger : high;
                ASSERT_EQ(target()->shapeNode->getOpacity(), 255) << "the form itself stays in its slot";
                run().frame();
            }
            run().press(low);
            run().move(high + Vec2(0, miss), 30);
            EXPECT_FALSE(find("finger")) << "it gives way to the player's";
            // Checked while the form is still held, as the release ends the drag.
            ASSERT_TRUE(layer()->getDragInput()->getDraggedShape()->matching);
            run().release();
            run().frame();
        }
    }
}

TEST_F(Levels, AHandWhoseLessonHasEndedLightsNothingUp) {
    startAt(1);
    // The restart comes 0, 0.1 and so on up to 1.9 seconds after the match, to catch the hand at
    // different points of its way.
    for (int moment = 0; moment < 20; ++moment) {
        match(1);  // it goes on to the right column
        seconds(0.1f * moment);
        ASSERT_TRUE(tap("restartButton"));
        seconds(1.5f);
        ASSERT_TRUE(pilot.untilItsTurn());
        EXPECT_EQ(layer()->getBlockAt({1, 0})->getColor(), layer()->getShapeColor()) << moment;
    }
}

TEST_F(Levels, WhoComesBackFindsTheGameGoingOn) {
    startEndless();
    match(1);
    seconds(1.5f);
    const float fill = fillOf("timeBar");
    run().background(60);
    back();
    run().frame();
    EXPECT_FALSE(find("settings"));
    // A minute in the background must cost no time, while the second of play below has to take
    // more than a tenth of the bar.
    EXPECT_NEAR(fillOf("timeBar"), fill, 0.02f);
    seconds(1);
    EXPECT_LT(fillOf("timeBar"), fill - 0.1f);
}

TEST_F(Levels, BlocksFillTheBarTimeEmptiesItAndTheBoardGrowsOnce) {
    startAt(13);
    EXPECT_EQ(textOf("thisLevel/number"), "14");
    // Read before the match, which brings another target.
    const float blocks = target()->shape->points.size();
    match(1);
    // The fill isn't there at once but arrives within the next second.
    EXPECT_EQ(fillOf("levelBar"), 0);
    seconds(1.05f);
    // Each block is worth 1/24 of the bar. Four blocks give 0.167, and the range from 0.137 to
    // 0.167 leaves room for what time has taken since.
    EXPECT_NEAR(fillOf("levelBar"), blocks / 24 - 0.015f, 0.015f);
    const float filled = fillOf("levelBar");
    seconds(1);
    // Time takes about 0.046 of the bar in a second, so the 20 seconds below would take 0.92 and
    // the bar has to stop at 0.
    EXPECT_NEAR(filled - fillOf("levelBar"), 0.275f / 6, 0.002f);
    seconds(20);
    EXPECT_EQ(fillOf("levelBar"), 0);

    std::set<int> sides;
    while (pilot.untilItsTurn()) {
        sides.insert(layer()->getGridSize().x);
        ASSERT_TRUE(pilot.makeMatch());
    }
    // The level starts with a side of 4 and may grow to 5, but no further.
    EXPECT_EQ(sides, (std::set{4, 5}));
}

TEST_F(Levels, AFullBarWaitsForTheMatchThatWins) {
    // From 0.96 the match has to bring the missing 0.04. At 1 the bar is full already, yet the
    // level must go on until a match is made.
    for (const float fill : {0.96f, 1.0f}) {
        startAt(6);
        static_cast<yabbel::ChipBar*>(find("levelBar"))->addFill(fill);
        seconds(5);
        EXPECT_EQ(fillOf("levelBar"), fill);
        match(1);
        EXPECT_TRUE(untilShown("levelComplete"));
    }
}

TEST_F(Levels, EndlessTimeWaitsForTheFirstMatchAndTheBoardGrowsBetweenBarAndTarget) {
    // The size has to be set before the game starts.
    settings.width = 768;
    settings.height = 1024;
    startEndless();
    seconds(15);
    EXPECT_EQ(fillOf("timeBar"), 1);

    // Matches add up over the rounds: the side is still 4 after 4 and becomes 5 with the 5th, is
    // still 7 after 29 and becomes 8 with the 30th. All 43 together are the score checked at the
    // end.
    for (const auto& [matches, side] : {std::pair(4, 4), {1, 5}, {7, 6}, {6, 7}, {11, 7}, {1, 8}, {10, 9}, {3, 9}}) {
        match(matches);
        seconds(0.55f);
        ASSERT_TRUE(pilot.untilItsTurn());
        EXPECT_EQ(layer()->getGridSize(), muvex::IntPoint(side, side));
        expectASoundBoard();
        const engine::Rect board = layer()->getGridContainer()->getBoundingBox();
        EXPECT_GT(board.getMinY(), target()->shapeNode->getBoundingBox().getMaxY());
        EXPECT_LT(board.getMaxY(), 0.825f * layer()->getContentSize().height - 8);
    }
    EXPECT_EQ(textOf("endlessScore"), "43");
}

TEST_F(Levels, ADropAfterTheTimeHasRunOutCountsForNothing) {
    startEndless();
    // Time runs only from the first match on, so without it the game would not end.
    match(1);
    ASSERT_TRUE(pilot.untilItsTurn() && pilot.holdOverMatch(target()));
    ASSERT_TRUE(untilShown("gameOver", 11));
    EXPECT_EQ(engine::KeyValueStore::get().getInt("endlessScorePersistenceKey"), 1);
    run().release();
    seconds(1);
    EXPECT_EQ(textOf("endlessScore"), "1");
    // The form dropped too late must be back in its slot.
    EXPECT_EQ(target()->shapeNode->getPosition(), target()->getPosition());
}

TEST_F(Levels, AMatchInTheLastMomentLeavesTheTableAsBareAsAnyOther) {
    startEndless();
    for (const float left : {0.003f, 0.02f, 0.045f}) {  // of the bar: the time runs out at each stage of the refill
        match(1);
        ASSERT_TRUE(pilot.untilItsTurn() && pilot.holdOverMatch(target()));
        // The form is already held over its place, so the release makes the match with just this
        // much time left.
        ASSERT_TRUE(until([&] { return fillOf("timeBar") < left; }, 11));
        run().release();
        ASSERT_TRUE(untilShown("gameOver", 1));
        seconds(2);
        for (const auto& cell : layer()->getGrid()->getCells())
            EXPECT_FALSE(cell.joinable && cell.joinable->isVisible()) << left << ": " << cell.x << ", " << cell.y;
        for (const auto& offered : layer()->getDragInput()->getTargetShapes())
            EXPECT_FALSE(offered->shapeNode->isVisible()) << left;
        EXPECT_EQ(fillOf("timeBar"), 0) << left;
        ASSERT_TRUE(pilot.tapToContinue());
        expectASoundBoard();
    }
}

TEST_F(Levels, RestartingAtAnyMomentOfARefillLeavesTheNewBoardAlone) {
    startAt(39);
    const Rows dealt = rowsOf(model());
    const std::size_t nodes = layer()->getChildren().size();
    // The level is replaced 0, 6 and so on up to 54 frames into the refill. An action left over
    // from the old board would show as a changed board, a filled bar or a surplus node.
    for (int frames = 0; frames < 60; frames += 6) {
        match(1);
        run().frames(frames);
        controller()->destroyLevel();
        controller()->createLevel();
        seconds(1.5f);
        EXPECT_EQ(rowsOf(model()), dealt);
        EXPECT_EQ(fillOf("levelBar"), 0);
        EXPECT_EQ(layer()->getChildren().size(), nodes);
    }
}

TEST_F(Levels, ALevelEndsInOneWayOnly) {
    startAt(0);
    match(1);
    // Tapping the place instead of the name means that it doesn't matter what lies there by now.
    tap(centreOf(find("levelSelectButton")));
    tap(centreOf(find("restartButton")));
    seconds(2);
    EXPECT_TRUE(find("levelComplete") && !find("levelSelection") && !controller()->getLevel());

    startEndless();
    match(1);
    ASSERT_TRUE(until([&] { return fillOf("timeBar") < 0.02f; }, 11));
    // The press waits 2.2 seconds, longer than the time left, so a clock still running would bring
    // up the game's end.
    press("levelSelectButton");
    EXPECT_TRUE(find("levelSelection") && !find("gameOver"));
}

TEST_F(Levels, FourTargetsAreLaidOutBeforeAnyIsCleared) {
    startAt(6);
    ASSERT_TRUE(call("tenByTen"));
    const Rows dealt = rowsOf(model());
    // All targets but one are placed and the model must stay as dealt. Only the last match may
    // clear the board.
    match(layer()->getDragInput()->getTargetShapes().size() - 1);
    EXPECT_EQ(rowsOf(model()), dealt);
    match(1);
    ASSERT_TRUE(pilot.untilItsTurn());
    EXPECT_NE(rowsOf(model()), dealt);
    EXPECT_FALSE(target()->placed);
    expectASoundBoard();
}

}  // namespace
