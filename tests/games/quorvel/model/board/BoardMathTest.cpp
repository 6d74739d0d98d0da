/*
 * Tests the geometry beneath the board: changing between the board and a set's own frame, picking
 * one block to stand for a set, turning shapes, placing new ones, scattering blocks and ordering
 * connected ones. No stage is needed, since blocks are created directly and given a grid position.
 * The idea that joins most of it is the set's own frame, in which a set falls towards smaller y
 * whichever way it falls on the board.
 */
#include "quorvel/model/board/BoardMath.h"

#include "quorvel/model/board/BlockMatrix.h"
#include "quorvel/model/board/ConnectedBlockSort.h"
#include "quorvel/model/board/block/Block.h"
#include "quorvel/model/board/block/BoardPlacementGenerator.h"
#include "quorvel/model/spawn/BoardGenerator.h"

#include <gmock/gmock.h>

namespace quorvel {

// For messages of failed tests.
void PrintTo(BlockDirection direction, std::ostream* out) { *out << static_cast<int>(direction); }

namespace {

using engine::Vec2;
using testing::ElementsAre;
using Direction = BlockDirection;

constexpr Direction ALL[] = {Direction::UP, Direction::DOWN, Direction::RIGHT, Direction::LEFT};

TEST(BoardMath, SeesTheBoardAsEachSetDoes) {
    const BoardMath math(12, 12);
    const struct {
        Direction direction;
        Vec2 corner;
        Vec2 falls;  // on the board
    } rows[] = {
        {Direction::UP, {11, 11}, {0, 1}},
        {Direction::DOWN, {0, 0}, {0, -1}},
        {Direction::RIGHT, {11, 0}, {1, 0}},
        {Direction::LEFT, {0, 11}, {-1, 0}},
    };
    // For RIGHT the origin of the set's own frame is the board cell (11, 0), and one step down
    // adds 1 to x. So the row y = 0 of that frame is the board's column x = 11, the far side for a
    // set that falls right. Turning a mere vector needs no board size, so rotateTo is called
    // without an instance.
    for (const auto& row : rows) {
        EXPECT_EQ(math.transformTo(row.direction, {0, 0}), row.corner);
        EXPECT_EQ(BoardMath::rotateTo(row.direction, {0, -1}), row.falls);
        const Vec2 cell(3, 8);
        EXPECT_EQ(math.transformFrom(row.direction, math.transformTo(row.direction, cell)), cell);
    }
}

TEST(BoardMath, KnowsHowDirectionsLieToEachOther) {
    // Clockwise runs UP, RIGHT, DOWN, LEFT. The delta takes the shorter way, so one step back is
    // -1 and not 3, and a half turn, which is equally long both ways, counts as 2 and not -2.
    for (Direction d : ALL) {
        const Direction right = BoardMath::turnClockwise(d);
        EXPECT_EQ(BoardMath::turnCounterClockwise(right), d);
        EXPECT_EQ(BoardMath::turnClockwise(right), BoardMath::getOpposite(d));
        EXPECT_EQ(BoardMath::getTurnDelta(d, right), 1);
        EXPECT_EQ(BoardMath::getTurnDelta(right, d), -1);
        EXPECT_EQ(BoardMath::getTurnDelta(d, BoardMath::getOpposite(d)), 2);
        EXPECT_EQ(BoardMath::getTurnDelta(d, d), 0);
    }
    EXPECT_EQ(BoardMath::getTurnDelta(Direction::UP, Direction::RIGHT), 1);
    // The corner lies where the two directions come from, so it is the negated sum of their falls:
    // DOWN (0, -1) and LEFT (-1, 0) give (1, 1), the top right. Opposite directions cancel out to
    // (0, 0).
    EXPECT_EQ(BoardMath::getCornerBetween(Direction::DOWN, Direction::LEFT), Vec2(1, 1));
    EXPECT_EQ(BoardMath::getCornerBetween(Direction::UP, Direction::RIGHT), Vec2(-1, -1));
    EXPECT_EQ(BoardMath::getCornerBetween(Direction::UP, Direction::DOWN), Vec2(0, 0));
}

TEST(BoardMath, MovesAndTurnsShapes) {
    Points points = {{3, 5}, {4, 5}, {4, 6}};
    // The points are shifted in place and their old bounds returned: origin (3, 5), size 2 x 2. A
    // caller that needs the old place must keep this result.
    EXPECT_EQ(BoardMath::normalizePoints(points), engine::Rect(3, 5, 2, 2));
    EXPECT_THAT(points, ElementsAre(Vec2(0, 0), Vec2(1, 0), Vec2(1, 1)));
    Points fractions = {{1.7f, -2.2f}};
    // (x, y) becomes (-y, x) with fractions cut off rather than rounded: (1.7, -2.2) turns to
    // (2.2, 1.7) and ends as (2, 1).
    EXPECT_THAT(BoardMath::rotateCW(fractions), ElementsAre(Vec2(2, 1)));
}

TEST(BoardMath, PicksTheBlockThatStandsForASet) {
    //  01.
    //  234
    const Vec2 cells[] = {{4, 6}, {5, 6}, {4, 5}, {5, 5}, {6, 5}};
    std::vector<engine::RefPtr<Block>> blocks;
    BlockList set;
    // The references are held by blocks, while set gets bare pointers, so blocks has to outlive
    // it.
    for (const Vec2& cell : cells) {
        set.push_back(blocks.emplace_back(Block::create(BlockColor::Red)).get());
        set.back()->setGridPosition(cell);
    }
    using Algorithm = BestRefrenceBlockAlgorithm;
    const struct {
        Algorithm algorithm;
        Block* reference;
        Direction direction;
        int picked;
    } rows[] = {
        {Algorithm::HighestNear, nullptr, Direction::DOWN, 0}, {Algorithm::HighestNear, set[4], Direction::DOWN, 1},
        {Algorithm::HighestLeft, nullptr, Direction::DOWN, 0}, {Algorithm::HighestRight, nullptr, Direction::DOWN, 1},
        {Algorithm::LowestLeft, nullptr, Direction::DOWN, 2},  {Algorithm::LowestRight, nullptr, Direction::DOWN, 4},
        {Algorithm::LowestLeft, nullptr, Direction::UP, 1},    {Algorithm::LowestLeft, nullptr, Direction::RIGHT, 4},
    };
    const BoardMath math(12, 12);
    // Highest, lowest, left and right are meant in the set's own frame. For UP the board is seen
    // upside down, so the top row 01 is the lowest and its right block, 1, the left one. A
    // reference moves the choice along the highest row: block 4 is in column 6, so 1 in column 5
    // is nearer than 0 in column 4.
    for (const auto& row : rows) {
        EXPECT_EQ(math.getBestBlock(row.reference, set, row.direction, row.algorithm), set[row.picked])
            << static_cast<int>(row.algorithm);
    }
    EXPECT_EQ(math.getBestBlock(nullptr, {}, Direction::DOWN, Algorithm::HighestNear), nullptr);
}

TEST(BlockMatrix, StandsWideShapesUpright) {
    std::vector<engine::RefPtr<Block>> blocks;
    BlockList row;
    for (int x = 7; x < 10; ++x) {
        row.push_back(blocks.emplace_back(Block::create(BlockColor::Red)).get());
        row.back()->setGridPosition({static_cast<float>(x), 4});
    }
    const auto* onBoard = BlockMatrix::createForPoints(row, true);
    // This matrix is addressed by board cells, so (2, 0) is empty although the row is three blocks
    // long.
    EXPECT_EQ(onBoard->get(9, 4), row[2]);
    EXPECT_EQ(onBoard->get(2, 0), nullptr);

    for (int x = 0; x < 3; ++x) row[x]->setGridPosition({static_cast<float>(x), 0});
    auto* matrix = BlockMatrix::createForPoints(row, false);
    // Turning changes the blocks too, not just the matrix: the one at (2, 0) gets the grid
    // position (0, 2). That is why the row was moved to the origin before the matrix was made.
    matrix->rotateRight();
    EXPECT_EQ(matrix->getWidth(), 1);
    EXPECT_EQ(matrix->get(0, 2), row[2]);
    EXPECT_EQ(row[2]->getGridPosition(), Vec2(0, 2));
    // Column 1 is outside a matrix of width 1, and get answers null there.
    EXPECT_EQ(matrix->get(1, 0), nullptr);
}

TEST(BoardPlacement, BringsShapesInFromAllSidesAsTheyWereDrawn) {
    const Points line = {{0, 0}, {1, 0}, {2, 0}}, square = {{0, 0}, {1, 0}, {0, 1}, {1, 1}};
    const struct {
        Points shape;
        int placement;
        Direction direction;
        Vec2 pivot;
    } rows[] = {
        {line, 0, Direction::DOWN, {7, 11}},  {line, 3, Direction::DOWN, {4, 11}},
        {line, 4, Direction::LEFT, {11, 7}},  {line, 8, Direction::UP, {7, 0}},
        {square, 8, Direction::UP, {7, -1}},  {line, 15, Direction::RIGHT, {0, 4}},
        {line, 16, Direction::DOWN, {7, 11}}, {square, 2, Direction::DOWN, {5, 11}},
    };
    const BoardMath math(12, 12);
    // Placements come in groups of four per side, in the order DOWN, LEFT, UP, RIGHT, and start
    // over at 16. Within the first group the pivot goes left from column 7: placement 2 gives 5
    // and 3 gives 4. A square coming from below has its pivot at y = -1, since its second row
    // still lies outside the board.
    for (const auto& row : rows) {
        Points points = row.shape;
        const auto* entry = BoardPlacementGenerator::create(points, row.placement, 12, 4);
        EXPECT_EQ(entry->getDirection(), row.direction) << row.placement;
        EXPECT_EQ(entry->getPos(), row.pivot) << row.placement;

        // In the set's own frame it looks as drawn, its lowest row on the border.
        Points seen;
        for (const Vec2& cell : entry->getPoints()) seen.push_back(math.transformFrom(row.direction, cell));
        // This call also shifts seen to the origin, so it must stand before the comparison with
        // the drawn shape.
        EXPECT_EQ(BoardMath::normalizePoints(seen).origin.y, 11) << row.placement;
        EXPECT_EQ(seen, row.shape) << row.placement;
    }
}

TEST(BoardGenerator, ScattersBlocksButNeverClosesARing) {
    for (int count : {0, 5, 60}) {
        BoardGenerator generator(12);
        generator.generateRandomScatteredInitialState(count);
        EXPECT_LE(generator.getOccupied().size(), static_cast<std::size_t>(4 + count));
        // Ring 1 is the square from 4 to 7 and ring 5 the edge from 0 to 11. The 2 x 2 cells in
        // the middle, 5 to 6, aren't checked.
        for (int ring = 1; ring < 6; ++ring) {
            int gaps = 0;
            for (int i = 5 - ring; i <= 6 + ring; ++i) {
                for (auto [x, y] : {std::pair(i, 5 - ring), {i, 6 + ring}, {5 - ring, i}, {6 + ring, i}}) {
                    // Corners are visited twice, which does no harm, as one gap is enough.
                    gaps += generator.at(x, y) != BoardGenerator::Cell::Occupied;
                }
            }
            EXPECT_GT(gaps, 0) << ring;
        }
    }
}

TEST(ConnectedBlocks, ComeInTheOrderInWhichTheyCouldBeAttached) {
    const auto at = [](float x, float y) {
        Block* block = Block::create(BlockColor::Red);
        block->setGridPosition({x, y});
        return block;
    };
    const BlockList start = {at(3, 3), at(4, 3)};
    // A set of pointers is ordered by address, so the expected order can't come from the pool. It
    // also holds a block of the start, which must not turn up in the result.
    const std::set<Block*> pool = {at(5, 5), at(5, 4), at(5, 3), at(3, 2), at(2, 4), at(9, 9), start[1]};
    BlockList sorted;
    // (3, 2) and (5, 3) touch the start, (5, 4) can follow only after (5, 3), and (5, 5) only
    // after (5, 4). (2, 4) meets (3, 3) just at a corner and (9, 9) meets nothing, so both are
    // left out.
    ConnectedBlockSort::sort(start, pool, sorted, false);
    EXPECT_THAT(cellsOf(sorted), ElementsAre(Vec2(3, 2), Vec2(5, 3), Vec2(5, 4), Vec2(5, 5))) << "a corner is no hold";
}

}  // namespace
}  // namespace quorvel
