/*
 * Tries the shape functions of GameBoardManager, which are called without a board or an instance.
 * Shapes are lists of cells, compared after being shifted to the origin, turned by quarters and,
 * where allowed, mirrored. The order of the cells matters to several of them, so the expected
 * lists are exact.
 */
#include "quorvel/model/modes/GameBoardManager.h"

#include <gtest/gtest.h>

namespace quorvel {
namespace {

// L and J are mirror images: no turn alone brings one onto the other.
const Points PAIR = {{0, 0}, {1, 0}}, ROW = {{0, 0}, {1, 0}, {2, 0}}, L = {{0, 0}, {1, 0}, {2, 0}, {2, 1}},
             J = {{0, 0}, {1, 0}, {2, 0}, {0, 1}};

TEST(Shapes, FitWhereverTheyLieAndHoweverTheyAreTurned) {
    // Both start with values that the first call has to change, so a result that isn't written
    // shows.
    int rotations = -1;
    bool mirrored = true;
    Points row = ROW, standing = {{5, 5}, {5, 6}};
    for (auto& cell : row) cell += {3, 4};
    // Fewer cells than the target are enough: the upright pair fits into the row of three after
    // one quarter turn.
    EXPECT_TRUE(GameBoardManager::doesMatchShape(row, standing, false, rotations, mirrored));
    EXPECT_EQ(rotations, 1);
    EXPECT_FALSE(mirrored);
    EXPECT_EQ(row, ROW) << "at the origin";

    Points l = L, j = J;
    EXPECT_FALSE(GameBoardManager::doesMatchShape(l, j, false, rotations, mirrored));
    // 4 means that all four turns were tried in vain.
    EXPECT_EQ(rotations, 4);
    EXPECT_TRUE(GameBoardManager::doesMatchShape(l, j, true, rotations, mirrored));
    EXPECT_TRUE(mirrored);

    Points pair = PAIR;
    EXPECT_FALSE(GameBoardManager::doesMatchShape(pair, l, true, rotations, mirrored)) << "too large";
    EXPECT_TRUE(mirrored) << "and nothing else is said";
}

TEST(Shapes, GrowByOneCellTowardsTheirTarget) {
    struct Case {
        Points target, shape, grown;
    };
    // The new cell comes last, after the shape's own cells, and may lie left of the origin. An
    // empty result means that the shape is no part of the target.
    const Case cases[] = {
        {L, {{7, 3}}, {{0, 0}, {1, 0}}},
        {L, {{7, 3}, {8, 3}, {9, 3}}, {{0, 0}, {1, 0}, {2, 0}, {2, 1}}},
        {{{0, 0}, {1, 0}, {2, 0}, {3, 0}, {0, 1}}, L, {{0, 0}, {1, 0}, {2, 0}, {2, 1}, {-1, 0}}},  // in the mirror
        {L, L, L},                                                                                 // complete
        {ROW, L, {}},
        {ROW, {{0, 0}, {1, 1}}, {}},
    };
    for (const auto& [target, shape, grown] : cases) {
        Points out;
        GameBoardManager::getMatchingShapePlusOne(target, shape, out);
        EXPECT_EQ(out, grown);
    }
}

TEST(Shapes, ShowWhichCellsStickOut) {
    struct Case {
        Points target, cells, outside;
    };
    // Cells are listed in the order they were picked up, and earlier ones have precedence: of
    // three round a corner, the last one sticks out of a row, whichever end that is.
    const Case cases[] = {
        {L, {{4, 4}, {5, 4}, {5, 5}, {5, 6}}, {}},  // fits in the mirror
        {ROW, {{4, 4}, {5, 4}, {5, 5}}, {{5, 5}}},  // what was picked up last
        {ROW, {{5, 5}, {5, 4}, {4, 4}}, {{4, 4}}},
        {PAIR, {{0, 0}, {1, 0}, {2, 0}, {3, 0}}, {{2, 0}, {3, 0}}},
    };
    for (const auto& [target, cells, outside] : cases) {
        EXPECT_EQ(GameBoardManager::getCellsOutside(target, cells), outside);
    }
}

TEST(Shapes, AreTurnedMirroredAndSorted) {
    // Mirroring turns x into -x, and the shift to the origin adds 1 here, so 0 and 1 change
    // places. The order of the cells is kept.
    EXPECT_EQ(GameBoardManager::transformShape({{0, 0}, {1, 0}, {1, 1}}, 0, true), Points({{1, 0}, {0, 0}, {0, 1}}));
    EXPECT_EQ(GameBoardManager::transformShape({{4, 4}, {5, 4}}, 1, false), Points({{0, 0}, {0, 1}}));
    Points points = {{1, 0}, {0, 1}, {0, 0}};
    // Equal means the same cells in the same order, so lists have to be sorted before they are
    // compared.
    EXPECT_FALSE(GameBoardManager::isEqualShapes(points, {{0, 0}, {0, 1}, {1, 0}}));
    GameBoardManager::sortPoints(points);
    EXPECT_TRUE(GameBoardManager::isEqualShapes(points, {{0, 0}, {0, 1}, {1, 0}}));
}

}  // namespace
}  // namespace quorvel
