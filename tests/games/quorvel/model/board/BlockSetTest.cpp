/*
 * Moves sets of blocks over a board and checks where they end, which blocks they take and which
 * way they face. The playing cells are 1 to 10 with a gray border around them, and enter brings a
 * set in at the upper edge, with its pivot at (7, 10). The board notes each event as a word, and
 * takeNotes returns the words and empties the list, so the notes show the order of events since
 * the last call. Directions are those of the set: once it has turned, its down and right are no
 * longer those of the board.
 */
#include "quorvel/model/board/block/BlockSet.h"

#include "engine/base/Random.h"
#include "quorvel/model/board/block/BlockSetState.h"
#include "quorvel/model/solution/BoardSolutionBlockSet.h"
#include "tests/games/quorvel/model/board/BoardOnStage.h"

namespace quorvel {
namespace {

using engine::Vec2;
using Direction = BlockDirection;

const Points ONE = {{0, 0}}, PAIR = {{0, 0}, {1, 0}}, TOWER = {{0, 0}, {0, 1}};

class BlockSets : public BoardOnStage {
protected:
    // Makes a whole fall in one call. beginFall has to come first, as the loop runs only while the
    // set is falling, and it ends when a step fails or the fall is over.
    void drop(BlockSet* set) {
        set->beginFall();
        while (set->isFalling() && set->moveDown(true)) {
        }
    }
};

TEST_F(BlockSets, ComeInThroughTheBorderRowByRow) {
    BlockSet* set = BlockSet::create(board, TOWER, 0, BlockColor::Red);
    EXPECT_EQ(set->getPivot(), Vec2(7, 11));
    set->beginFall();
    // The pivot goes from row 11 to 10, but the block above it is then in row 11, so the set is
    // not yet inside. The second fall brings it to row 9.
    EXPECT_FALSE(set->moveDown(true)) << "its upper block still lies on the border";
    EXPECT_FALSE(set->isOutOfGrayZone());
    set->beginFall();
    EXPECT_TRUE(set->moveDown(true));
    EXPECT_TRUE(set->isOutOfGrayZone());
    EXPECT_EQ(set->getPivot(), Vec2(7, 9));
    // beginFall starts the count anew, so the step of the first fall is not in it.
    EXPECT_EQ(set->getFallSteps(), 1);
}

TEST_F(BlockSets, TakeWhatBlocksTheirWayInUnlessItIsCleared) {
    for (const bool cleared : {false, true}) {
        board = engine::RefPtr<NotedBoard>::adopt(new NotedBoard);
        // The block lies in the very cell where the set comes in. A held one is taken, which makes
        // two blocks, while one that is being cleared is passed over.
        Block* inTheWay = lay(7, 10, 0, cleared ? BlockType::Regular : BlockType::Held);
        if (cleared) board->clearBlock(inTheWay);
        BlockSet* set = BlockSet::create(board, ONE, 0, BlockColor::Red);
        set->move();
        EXPECT_EQ(set->getBlocks().size(), cleared ? 1u : 2u);
        EXPECT_EQ(set->getBlocks().front()->getGridPosition(), Vec2(7, 10));
        EXPECT_EQ(board->takeNotes(), "down ");
    }
}

TEST_F(BlockSets, StayOnTheBorderBeforeASpike) {
    board->addSpikeBlockAt(10, 10);
    BlockSet* set = BlockSet::create(board, ONE, 0, BlockColor::Red);
    // This cell of the border is right above the spike.
    set->setPosition(10, 11);
    set->moveRight(true);
    EXPECT_FALSE(set->isOutOfGrayZone());
}

TEST_F(BlockSets, FlyToTheFarSideAndTurnRound) {
    BlockSet* set = enter(PAIR, 0);
    drop(set);
    EXPECT_EQ(set->getPivot(), Vec2(7, 1));
    EXPECT_EQ(set->getDirection(), Direction::UP);
    // Nine steps lead from row 10 to row 1. The set then turns to face up, so the next drop
    // carries it back to row 10.
    EXPECT_EQ(board->takeNotes(), "down down down down down down down down down around landed ");

    drop(set);
    EXPECT_EQ(set->getPivot(), Vec2(7, 10)) << "and back";
}

TEST_F(BlockSets, StickToLooseBlocksWithAllThatIsConnected) {
    Block* hit = lay(7, 4, 101);
    Block* along = lay(8, 3, 101);
    Block* other = lay(9, 3);
    BlockSet* set = enter(ONE, 0);
    // Five steps bring the set to row 5, right above the hit block. The block beside it has the
    // same group and comes along; the one in column 9 has not and stays. The lowest taken block is
    // in row 3, which leaves two more steps down to row 1.
    drop(set);
    EXPECT_TRUE(set->containsBlock(hit));
    EXPECT_TRUE(set->containsBlock(along));
    EXPECT_FALSE(set->containsBlock(other));
    EXPECT_EQ(hit->getParentBlockSet(), set);
    EXPECT_EQ(board->getBlockAt(8, 3), nullptr);
    EXPECT_EQ(set->getPivot(), Vec2(7, 2)) << "it goes on falling, " << board->notes;
    EXPECT_EQ(board->takeNotes(), "down down down down down picked down down around landed ");
}

TEST_F(BlockSets, GoRoundTheCornerAtAWall) {
    BlockSet* set = enter(ONE, 0);
    EXPECT_TRUE(set->moveRight(true));
    EXPECT_EQ(set->getPivot(), Vec2(8, 10));
    set->moveRight(true);
    set->moveRight(true);
    board->takeNotes();
    // Three steps have led from column 7 to column 10. The fourth meets the wall: the pivot stays
    // and only the direction changes.
    EXPECT_TRUE(set->moveRight(true));
    EXPECT_EQ(board->takeNotes(), "wall ");
    EXPECT_EQ(set->getPivot(), Vec2(10, 10));
    EXPECT_EQ(set->getDirection(), Direction::LEFT);

    EXPECT_TRUE(set->moveRight(true));
    EXPECT_EQ(set->getPivot(), Vec2(10, 9)) << "to its right is now down the board";
    EXPECT_TRUE(set->moveLeft(true));
    // The first step left goes back up to row 10, and the second turns the corner.
    EXPECT_TRUE(set->moveLeft(true));
    EXPECT_EQ(set->getDirection(), Direction::DOWN) << "back round the corner";
}

TEST_F(BlockSets, PickUpBlocksBesideThem) {
    Block* loose = lay(9, 10);
    BlockSet* set = enter(ONE, 0);
    set->moveRight(true);
    EXPECT_FALSE(set->containsBlock(loose));
    // The first move only brought the set beside the block. This one takes it, and the move is
    // used up by that.
    EXPECT_TRUE(set->moveRight(true));
    EXPECT_TRUE(set->containsBlock(loose));
    EXPECT_EQ(set->getPivot(), Vec2(8, 10)) << "it takes the block and stays";
}

TEST_F(BlockSets, EndOnWhatTheyMayNotTouch) {
    const struct {
        BlockType type;
        bool drops;
        const char* notes;
        Vec2 pivot;  // on a spike the set stays
    } rows[] = {
        {BlockType::Held, true, "held1 stopped ", {7, 10}},
        {BlockType::Spike, true, "spike1 stopped ", {7, 9}},
        {BlockType::Held, false, "held1 ", {7, 10}},
        {BlockType::Spike, false, "spike1 ", {8, 10}},
    };
    for (const auto& row : rows) {
        board = engine::RefPtr<NotedBoard>::adopt(new NotedBoard);
        BlockSet* set = enter(ONE, 0);
        // The block lies one cell below the set for a drop and one cell to its right otherwise. A
        // held block keeps the set at (7, 10), while a spike lets it come onto its own cell, (7,
        // 9) or (8, 10).
        lay(row.drops ? 7 : 8, row.drops ? 9 : 10, 0, row.type);
        // drop returns nothing, so the other branch is cast to void to give both the same type.
        row.drops ? drop(set) : static_cast<void>(set->moveRight(true));
        EXPECT_EQ(board->takeNotes(), row.notes);
        EXPECT_EQ(set->getPivot(), row.pivot) << row.notes;
    }
}

TEST_F(BlockSets, StopForGoodWithoutPickingUp) {
    lay(7, 9);
    BlockSet* set = enter(ONE, 0);
    set->beginFall();
    EXPECT_FALSE(set->moveDown(false));
    EXPECT_TRUE(set->isStopped());
    // Each move is tried only if those before it returned false, so the check passes only when all
    // four refuse.
    EXPECT_FALSE(set->moveLeft(true) || set->moveRight(true) || set->moveDown(true) || set->moveUp(true));
}

TEST_F(BlockSets, GoBackToASnapshot) {
    BlockSet* set = enter(PAIR, 0);
    const auto before = engine::RefPtr<ExtendedBlockSetState>::adopt(new ExtendedBlockSetState);
    before->set(set);
    EXPECT_TRUE(before->equals(set));

    Block* taken = lay(7, 6);
    drop(set);
    ASSERT_TRUE(set->containsBlock(taken));
    EXPECT_FALSE(before->equals(set));

    // The snapshot knows its set, so restore needs no argument. It also has to free the block that
    // was taken after the snapshot.
    before->restore();
    EXPECT_TRUE(before->equals(set));
    EXPECT_FALSE(set->containsBlock(taken));
    EXPECT_EQ(taken->getParentBlockSet(), nullptr);
    EXPECT_TRUE(taken->isStopped());
}

TEST_F(BlockSets, NeverLoseABlockOrLeaveTheBoard) {
    for (int game = 0; game < 30; ++game) {
        // The scene holds the board as well, so a new pointer alone would leave the old board on
        // the stage.
        board->removeFromParent();
        board = engine::RefPtr<NotedBoard>::adopt(new NotedBoard);
        scene->addChild(board);
        BlockSet* set = enter(game % 2 ? PAIR : TOWER, game);
        for (int i = 0; i < 12; ++i) {
            const int x = engine::uniformInt(3, 8), y = engine::uniformInt(3, 8);
            if (!board->getBlockAt(x, y)) lay(x, y, engine::uniformInt(0, 3));
        }
        for (int move = 0; move < 60 && !set->isStopped(); ++move) {
            switch (engine::uniformInt(0, 2)) {
                case 0:
                    set->moveLeft(true);
                    break;
                case 1:
                    set->moveRight(true);
                    break;
                default:
                    if (set->canFall(Direction::DOWN)) drop(set);
            }
            ASSERT_TRUE(board->blocksAvailable(set)) << "game " << game << ": " << board->notes;
            ASSERT_TRUE(board->blocksInRange(set));
            int lying = 0;
            for (const auto& block : board->getBlocks()) {
                const bool taken = block->getParentBlockSet() == set;
                // The block's own parent and the set's list have to agree, in both directions.
                ASSERT_EQ(taken, set->containsBlock(block));
                // Counts only free blocks that the board finds in their own cell. One that is lost
                // or covered by another is missing from the sum below.
                lying += !taken && board->getBlockAt(block->getColumn(), block->getRow()) == block;
            }
            ASSERT_EQ(lying + static_cast<int>(set->getBlocks().size()), board->getBlocksNum());
            // Emptied after each move, so a failure prints the notes of the move that caused it.
            board->takeNotes();
        }
    }
}

// The search moves copies among copies on the same board.
TEST_F(BlockSets, MoveInASecondLayerForTheSearch) {
    Block* loose = lay(7, 6);
    Block* spike = lay(2, 2, 0, BlockType::Spike);
    BlockSet* real = enter(ONE, 0);

    board->pushMode(GameBoard::Mode::Searching);
    // In this mode the loose block is out of sight, while spikes and the border still count. The
    // search therefore attaches its own copy of the loose block.
    EXPECT_EQ(board->getBlockAt(7, 6), nullptr);
    EXPECT_EQ(board->getBlockAt(2, 2), spike);
    EXPECT_TRUE(board->grayBlockAt(0, 5));
    const auto copy = engine::RefPtr<Block>::adopt(new BoardSolutionBlock(loose));
    board->attachBlock(copy);

    const auto own = engine::RefPtr<Block>::adopt(new BoardSolutionBlock(real->getBlocks()[0]));
    // This set is put together by hand from the real one's parameters and a copy of its block, so
    // its fall moves neither the real set nor the real block.
    const auto set = engine::RefPtr<BlockSet>::adopt(new BlockSet(board));
    set->setParameters(real->getParameters());
    set->getBlocks().push_back(own);
    drop(set);
    EXPECT_TRUE(set->containsBlock(copy));
    board->popMode();

    EXPECT_EQ(board->getBlockAt(7, 6), loose);
    EXPECT_EQ(real->getPivot(), Vec2(7, 10));
    // A flag belongs to a cell and a direction together. Setting it returns true the first time
    // and false when it is already there, until the flags are cleared.
    EXPECT_TRUE(board->setStaticGridFlag(3, 4, Direction::LEFT));
    EXPECT_FALSE(board->setStaticGridFlag(3, 4, Direction::LEFT));
    EXPECT_TRUE(board->setStaticGridFlag(3, 4, Direction::UP));
    board->clearGridFlag();
    EXPECT_TRUE(board->setStaticGridFlag(3, 4, Direction::LEFT));
}

}  // namespace
}  // namespace quorvel
