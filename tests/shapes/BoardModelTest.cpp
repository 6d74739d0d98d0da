/*
 * Checks how the board's model splits, merges and drops shapes, and how the visible board follows
 * it. A test draws a board as rows of text, lays it out, changes it and reads it back as text.
 * Letters are read back in the order of the shape list, so an expected row also tells where a
 * shape stands in that list.
 */
#include "tests/shapes/Board.h"

namespace {

using shapes::Points;

struct BoardModelTest : OnABoard {
    void startOver(const Rows& rows) {
        model->destroy();
        layOut(model, rows);
    }
};

TEST_F(BoardModelTest, ACutShapeFallsIntoItsConnectedRests) {
    // The cut cells become one shape even when they do not touch, as in the second case, while the
    // rest becomes one shape for each connected piece. The cut comes first in the list, so it
    // reads as a and the rests as b and c.
    const struct {
        Rows before;
        Points cut;
        Rows after;
    } cases[] = {
        {{"aaa"}, {{1, 0}}, {"bac"}},
        {{"aaa"}, {{0, 0}, {2, 0}}, {"aba"}},
        {{"a.a", "aaa"}, {{0, 0}, {1, 0}, {2, 0}}, {"b.c", "aaa"}},
        {{"aa", "aa"}, {{0, 0}}, {"bb", "ab"}},
        {{"aab"}, {{0, 0}, {1, 0}}, {"bba"}},  // all of it: a new shape, at the end of the list
    };
    for (const auto& [before, cut, after] : cases) {
        startOver(before);
        const shapes::model::Shape* whole = model->getShapeAt(cut.front());
        model->splitShape(cut);
        EXPECT_EQ(rowsOf(model), after);
        EXPECT_TRUE(whole->points.empty());
    }
}

TEST_F(BoardModelTest, SmallShapesMergeIntoTheirSmallestNeighbour) {
    // A merged shape leaves the list and the letters behind it move up. In the first row a joins
    // b, which has three cells against the four of c, and then b reads as a and c as b.
    const struct {
        Rows before;
        Rows after;
        std::size_t merged;
    } cases[] = {
        {{"ccccabbb"}, {"bbbbaaaa"}, 1},
        {{"bbbaccc"}, {"aaabbbb"}, 1},            // among equals the one on the right
        {{"bbbbbacccccc"}, {"aaaaabbbbbbb"}, 1},  // five blocks and six count as equal
        {{"a.bbb"}, {"a.bbb"}, 0},                // nobody beside it
        {{".abbb"}, {".aaaa"}, 1},
        {{"acccbddd"}, {"bbbbaccc"}, 1},  // the shape after a merged one waits for the next time
    };
    for (const auto& [before, after, count] : cases) {
        startOver(before);
        shapes::model::Shapes merged;
        model->mergeShapes(merged);
        EXPECT_EQ(rowsOf(model), after) << before[0];
        EXPECT_EQ(merged.size(), count) << before[0];
    }
}

TEST_F(BoardModelTest, OnlyColumnsOverAGapCanFall) {
    startOver({"aaaa", "a.b.", "..b."});
    const auto falling = [&](muvex::IntPoint from) {
        Points points;
        model->getAllAdjescentPointsThatCanMoveDownTogether(from, points);
        shapes::sortPoints(points);
        return points;
    };
    // Column 2 rests on b, which stands on the floor, and so it parts the shape: from column 1 the
    // search reaches column 0 but not column 3.
    EXPECT_EQ(falling({1, 2}), (Points{{0, 1}, {0, 2}, {1, 2}}));
    EXPECT_EQ(falling({3, 2}), (Points{{3, 2}}));
    EXPECT_EQ(falling({2, 2}), Points{});
    EXPECT_EQ(falling({2, 1}), Points{});

    const shapes::model::Shape* hook = model->getShapeAt({0, 1});
    EXPECT_EQ(model->findBottomPointsOfShape(hook), (Points{{0, 1}, {1, 2}, {2, 2}, {3, 2}}));
    EXPECT_EQ(model->findUpperPointsOfShape(hook), (Points{{0, 2}, {1, 2}, {2, 2}, {3, 2}}));
}

TEST_F(BoardModelTest, ABoardGrowsRightAndUpWithItsShapesAndIsCentredAgain) {
    lay({"ab", "aa"});
    board->increaseGridSize(1, 1, false);
    wait(0.3f);
    EXPECT_EQ(rowsOf(model), (Rows{"...", "ab.", "aa."}));
    EXPECT_LT(at(1, 1).distance({160, 300}), 0.01f);
    EXPECT_EQ(board->convertWorldToGrid(at(2.4f, -0.6f)), muvex::IntPoint(2, -1));

    board->removeShape(board->getShapeAt({0, 0}));
    EXPECT_EQ(rowsOf(model), (Rows{"...", ".a.", "..."}));
    // The model loses the three cells at once, but their nodes stay in the container for a moment.
    EXPECT_EQ(board->getGridContainer()->getChildrenCount(), 4u);
    wait(0.25f);
    EXPECT_EQ(board->getGridContainer()->getChildrenCount(), 1u);
}

TEST_F(BoardModelTest, TheLoopOfALevelIsNotHandedToANodeAfterItsEnd) {
    model->init();
    model->destroy();
    run.frame();
    int calls = 0;
    run.allowError("takeLoop");  // there is none to take
    muvex::nodehelper::set(board)->updatable([&](float) { ++calls; });
    run.frames(3);
    EXPECT_EQ(calls, 0);
}

}  // namespace
