/*
 * Tests the board's own rules with blocks laid by hand: walking and completing rings, clearing,
 * exploding, closing up, soft blocks and fall speed. Clearing has two stages: a block is first
 * marked as cleared and stays on the board, and executing a completion group takes it off. The
 * tests therefore count marked blocks before execution and the remaining ones after it, where an
 * empty 12 x 12 board still has its 44 border blocks.
 */
#include "quorvel/model/board/GameBoard.h"

#include "quorvel/model/board/rings/RingBlocksIterator.h"
#include "tests/games/quorvel/model/board/BoardOnStage.h"

namespace quorvel {
namespace {

using engine::Vec2;

class Boards : public BoardOnStage {
protected:
    int countCleared() {
        int count = 0;
        for (const auto& block : board->getBlocks()) count += block->isCleared();
        return count;
    }
    void execute(std::size_t group) { board->getCompletionGroups()[group]->execute(board); }
    void fillRing(int ring) {
        RingBlocksIterator cells(board, ring);
        while (cells.hasNext()) {
            // The iterator returns the block of the cell it has just stepped to, or null for a
            // gap, so blocks that are already there are kept.
            if (!cells.next())
                lay(static_cast<int>(cells.getCurrentPos().x), static_cast<int>(cells.getCurrentPos().y));
        }
    }
};

TEST_F(Boards, AreWalkedRingByRing) {
    RingBlocksIterator cells(board, 0);
    EXPECT_EQ(cells.getCurrentCorner(), Vec2(4, 4));
    std::vector<Vec2> visited;
    // Ring 0 is the square from (4, 4) to (7, 7), 12 cells walked along the bottom, up the right
    // side, back along the top and down the left. The position counts only after next, and a
    // corner comes every third cell.
    while (cells.hasNext()) {
        cells.next();
        visited.push_back(cells.getCurrentPos());
    }
    ASSERT_EQ(visited.size(), 12u);
    EXPECT_EQ(visited[0], Vec2(4, 4));
    EXPECT_EQ(visited[3], Vec2(7, 4));
    EXPECT_EQ(visited[6], Vec2(7, 7));
    EXPECT_EQ(visited[9], Vec2(4, 7));
    EXPECT_EQ(visited[11], Vec2(4, 5));
    cells.prev();
    EXPECT_EQ(cells.getCurrentPos(), visited[10]);
    EXPECT_EQ(board->getRingCount(), 4);
}

TEST_F(Boards, FramesTheSearchInModesThatNest) {
    board->pushMode(GameBoard::Mode::Searching);
    board->pushMode(GameBoard::Mode::Playing);
    // Leaving the inner mode has to bring back the search below it, not plain play.
    board->popMode();
    EXPECT_TRUE(board->getGrid()->isSolving());
    board->popMode();
    EXPECT_TRUE(board->isPlaying() && !board->getGrid()->isSolving());
}

TEST_F(Boards, ForgetRemovedBlocksEverywhere) {
    BlockSet* set = enter({{0, 0}, {1, 0}}, 0);
    Block* own = set->getBlocks()[1];
    Block* lying = lay(3, 3);
    board->clearBlock(lying);
    // The blocks sit in different places: one belongs to the set, the other lies on the grid and
    // is already marked as cleared.
    board->removeBlocks({own, lying});
    EXPECT_EQ(set->getBlocks().size(), 1u);
    EXPECT_EQ(board->getBlockAt(3, 3), nullptr);
    EXPECT_FALSE(board->blockExists(own) || board->blockExists(lying));
}

TEST_F(Boards, ClearABlockOnceWhateverClearsIt) {
    Block* middle = lay(5, 3);
    lay(6, 3);
    lay(8, 3);  // behind a gap
    lay(5, 4);
    // The cross takes the middle, (6, 3) and (5, 4) and stops at the gap, so (8, 3) is left for
    // the piercing path, which must not count the others again.
    board->clearCross(middle);
    EXPECT_EQ(countCleared(), 3);
    board->piercePath({0, 3}, 2, -1);
    EXPECT_EQ(countCleared(), 4);
    // No laid block is left to mark, yet three groups are waiting after the three calls.
    board->clearFurthestBlocks(100);
    EXPECT_EQ(board->getCompletionGroups().size(), 3u);
    for (std::size_t i = 0; i < 3; ++i) execute(i);
    EXPECT_EQ(countCleared(), 0);
    EXPECT_EQ(board->getBlocksNum(), 44) << "the border";
}

TEST_F(Boards, ExplodeWithoutABreachInTheBorder) {
    lay(2, 1);
    board->explode(lay(1, 1));
    // An explosion removes its blocks at once, without a group to execute.
    EXPECT_EQ(board->getBlocksNum(), 44);
    EXPECT_TRUE(board->grayBlockAt(0, 0) && board->grayBlockAt(1, 0));
}

TEST_F(Boards, ClearTheFarthestBlocksFirst) {
    Block* near = lay(7, 6);
    Block* far = lay(1, 1);
    Block* between = lay(9, 6);
    // Measured from the middle at 5.5, the columns are 4.5, 3.5 and 1.5 away for far, between and
    // near, so a count of 2 spares near.
    board->clearFurthestBlocks(2);
    EXPECT_TRUE(far->isCleared() && between->isCleared() && !near->isCleared());
}

TEST_F(Boards, CompleteFullRings) {
    fillRing(0);
    Block* gap = board->getBlockAt(4, 4);
    board->clearBlock(gap);
    board->checkForCompleteSquares(nullptr);
    EXPECT_EQ(countCleared(), 1) << "one is about to vanish, so the ring isn't full";
    board->unclearBlock(gap);
    board->checkForCompleteSquares(nullptr);
    EXPECT_EQ(countCleared(), 12);

    // forceRing counts rings from one, calculateRingGaps and the iterator from zero. So 2 means
    // ring 1 here, the 20 cells around the square from 3 to 8.
    board->forceRing(2);
    EXPECT_EQ(countCleared(), 12 + 20) << "its gaps are filled first";
    EXPECT_EQ(board->calculateRingGaps(1), 0);
}

TEST_F(Boards, CloseUpWhenASquareVanishes) {
    Block* beside = lay(3, 5);
    Block* above = lay(6, 8);
    Block* away = lay(2, 2);
    fillRing(0);
    const auto ring = engine::RefPtr<CompleteRing>::adopt(new CompleteRing(1, 0));
    // The square covers 4 to 7 both ways. Blocks level with it or above it move one cell inwards,
    // into cells the ring has just left, while (2, 2) shares neither a row nor a column with it
    // and stays.
    ring->execute(board);
    EXPECT_EQ(beside->getGridPosition(), Vec2(4, 5));
    EXPECT_EQ(board->getBlockAt(4, 5), beside);
    EXPECT_EQ(above->getGridPosition(), Vec2(6, 7));
    EXPECT_EQ(away->getGridPosition(), Vec2(2, 2));
    EXPECT_EQ(board->getBlockAt(4, 4), nullptr);
}

TEST_F(Boards, KeepSoftBlocksOnlyBesideHardOnes) {
    Block* hard = lay(4, 4);
    Block* beside = lay(5, 4);
    Block* away = lay(7, 7);
    beside->setOpaque(false);
    away->setOpaque(false);
    board->addNonOpaqueRingBlockToEvaluate(hard);
    // The hard block at the corner (4, 4) has two neighbours on its ring, (5, 4) and (4, 5). The
    // first is already soft and stays, the second is created soft, and (7, 7) goes for want of a
    // hard neighbour.
    board->evaluateNonOpaqueBlocks();
    EXPECT_EQ(board->getBlockAt(5, 4), beside);
    EXPECT_EQ(board->getBlockAt(7, 7), nullptr);
    ASSERT_TRUE(board->getBlockAt(4, 5)) << "the other neighbour grows";
    EXPECT_FALSE(board->getBlockAt(4, 5)->isOpaque());
    board->resetNonOpaqueBlocks();
    // The 44 border blocks and the hard one: the reset takes away kept and grown soft blocks
    // alike.
    EXPECT_EQ(board->getBlocksNum(), 45);
}

TEST_F(Boards, FallFasterAndSlowerInWholeFrames) {
    const auto after = [this](int frames, void (GameBoard::*change)()) {
        board->setFallInterval(frames);
        (board->*change)();
        return board->getFallInterval();
    };
    // The numbers fit a factor of 0.8 with the fraction cut off and 2 as the least: 4 gives 3.2
    // and so 3, while 2 stays 2.
    for (const auto& [before, faster] : {std::pair(50, 40), {4, 3}, {3, 2}, {2, 2}})
        EXPECT_EQ(after(before, &GameBoard::speedUp), faster);
    // They fit a factor of 1.3, also cut off: 90 gives 117, but 2 gives 2.6 and so never leaves 2.
    for (const auto& [before, slower] : {std::pair(2, 2), {50, 65}, {90, 117}})
        EXPECT_EQ(after(before, &GameBoard::speedDown), slower);
}

}  // namespace
}  // namespace quorvel
