/*
 * Lays a small level on a board in a rehearsal and puts questions about it to a GameBoardManager.
 * The manager is given the rehearsal's own board, so both look at the same blocks. No move is
 * played between the questions.
 */
#include "quorvel/model/editor/LevelRehearsal.h"
#include "quorvel/model/editor/LevelText.h"
#include "quorvel/model/modes/GameBoardManager.h"

#include <gtest/gtest.h>

namespace quorvel {
namespace {

using Direction = BlockDirection;

TEST(BoardQueries, KnowWhatLiesRoundASet) {
    // The piece comes in at the top, above the column of two.
    LevelRehearsal rehearsal(
        LevelText::read("level stage -type simple_collective -offset 0 -build xxx/xxx -piece x "
                        "block -at 7 8 -shape x/x block -at 8 9 block -at 3 3",
                        "board")[0]);
    ASSERT_TRUE(rehearsal.layStage(0));
    const BlockSet* set = rehearsal.getPiece();
    GameBoardManager queries;
    queries.init(rehearsal.getBoard());

    const auto ahead = [&](Direction direction, bool withNeighbours) {
        BlockList found;
        queries.getSurroundingBlocksAtDirection(found, set, direction, withNeighbours);
        // Takes the flag off the found blocks, so that no mark is left over for the next query.
        Block::ClearFlag(found);
        return found.size();
    };
    EXPECT_EQ(ahead(Direction::DOWN, false), 3u);
    EXPECT_EQ(ahead(Direction::DOWN, true), 4u);
    EXPECT_EQ(ahead(Direction::LEFT, true), 1u);
    EXPECT_EQ(queries.getSurroundingBlocks(set).size(), 4u);

    EXPECT_TRUE(queries.isBlockAround({{3, 5}, {3, 4}}));
    EXPECT_FALSE(queries.isBlockAround({{3, 5}, {1, 1}})) << "the border doesn't count";
    // The flag picks the axis: from x = 2 it is two cells back to column 0, from y = 9 two cells
    // on to row 11.
    EXPECT_EQ(queries.getDistToClosestWall({2, 0}, true), engine::Vec2(-2, 0));
    EXPECT_EQ(queries.getDistToClosestWall({0, 9}, false), engine::Vec2(0, 2));
}

}  // namespace
}  // namespace quorvel
