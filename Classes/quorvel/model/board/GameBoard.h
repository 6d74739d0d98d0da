#pragma once

#include "muvex/model/core/ScreenObject.h"
#include "quorvel/model/board/BoardGrid.h"
#include "quorvel/model/board/BoardMath.h"
#include "quorvel/model/board/block/Block.h"
#include "quorvel/model/board/block/BlockSet.h"
#include "quorvel/model/board/rings/CompleteBlockGroup.h"

namespace quorvel {

// What lies in the cells of a block set.
struct WayAhead {
    bool opaque = false;  // something that it can't pass
    bool gray = false;
    bool nonGray = false;
    // By type; gray blocks are regular ones.
    bool regular = false;
    bool held = false;
    bool spike = false;
};

// The board of square rings around a centre of 2 × 2 cells: the blocks that lie on it, the set that moves over it, and
// the answers that the set needs. Its border is a frame of gray blocks.
//
// Cells count from the lower left as the board is shown to a set that falls DOWN. The square of radius k (from 1) runs
// round the centre at distance k; ring r is the square of radius r + 1.
class GameBoard : public muvex::ScreenObject {
public:
    enum class Mode : int {
        Playing = 0,
        Searching = 1,  // the solution search moves copies of the blocks; nothing is counted, told or shown
    };

    GameBoard(int width, int height);  // in cells
    ~GameBoard() override;

    virtual void initBoard();  // the grid and its border
    virtual void cleanupBoard();
    virtual void reset() {}
    using muvex::ScreenObject::update;
    virtual void update() {}
    virtual void transitionGameIn();
    virtual void transitionGameOut();  // and off the stage a second later
    bool getIsTransitionedIn() const { return transitionedIn_; }

    int getWidth() const { return width_; }
    int getHeight() const { return height_; }
    int getRingCount() const { return ringCount_; }
    const engine::Vec2& getCenterCell() const { return center_; }  // the lower left one of the four
    const BoardMath& getMath() const { return math_; }
    BoardGrid* getGrid() const { return grid_; }

    // Modes nest: every push needs its pop.
    void pushMode(Mode mode);
    void popMode();
    Mode getMode() const { return mode_; }
    bool isPlaying() const { return mode_ == Mode::Playing; }

    // --- Cells; the plain forms expect one on the board ---
    Block* getBlockAt(int x, int y) const { return grid_->getBlockAt(x, y); }
    void setBlockAt(int x, int y, Block* block) { grid_->setBlockAt(x, y, block); }
    bool blockInRange(int x, int y) const { return grid_->isOnGrid(x, y); }
    Block* getBlockInRange(int x, int y) const { return blockInRange(x, y) ? getBlockAt(x, y) : nullptr; }
    Block* getBlockInRange(const engine::Vec2& cell) const {
        return getBlockInRange(static_cast<int>(cell.x), static_cast<int>(cell.y));
    }
    BlockGridCell* getBlockCellAt(const engine::Vec2& cell) const {
        return getBlockCellAt(static_cast<int>(cell.x), static_cast<int>(cell.y));
    }
    BlockGridCell* getBlockCellAt(int x, int y) const { return grid_->getBlockCellAt(x, y); }  // null off the board
    bool grayBlockAt(int x, int y) const;
    // The search's marks, see BoardGrid.
    bool setStaticGridFlag(int x, int y, BlockDirection d) { return grid_->setStaticFlag(x, y, d); }
    bool getStaticGridFlag(int x, int y, BlockDirection d) const { return grid_->getStaticFlag(x, y, d); }
    bool setDynamicGridFlag(int x, int y, BlockDirection d) { return grid_->setDynamicFlag(x, y, d); }
    void clearGridFlag() { grid_->clearFlags(); }

    // --- Blocks: the board keeps them alive ---
    const engine::RefVector<Block>& getBlocks() const { return blocks_; }  // with those of the border
    int getBlocksNum() const { return static_cast<int>(blocks_.size()); }
    const engine::RefVector<Block>& getSpikeBlocks() const { return spikeBlocks_; }
    virtual void addBlock(Block* block, bool addToView);
    Block* createBlock(int x, int y, BlockColor color, bool attach);  // null when the cell is taken or off the board
    Block* addGrayBlockAt(int x, int y);
    virtual Block* addSpikeBlockAt(int x, int y);
    Block* addCenterBlockAt(int x, int y);
    void attachBlock(Block* block);    // into its cell
    void deattachBlock(Block* block);  // out of it
    virtual void removeBlock(Block* block);
    void removePossibleBlock(Block* block);  // null is no block
    void removeExistingBlockInRange(Block* block);
    void removeBlocks(const BlockList& blocks);
    bool blockExists(const Block* block) const { return blocks_.contains(block); }
    Block* getBlockById(int id) const;
    Block* getBlockByPos(float x, float y) const;
    void getBlocksByGroupTag(int tag, BlockList& found) const;  // appends those not listed yet
    void clearBlockFlag();                                      // the visited mark of every block

    // --- The block set under way; its cells are those of its blocks ---
    BlockSet* getCurrentBlockSet() const { return currentSet_; }
    virtual void setCurrentBlockSet(BlockSet* set) { currentSet_ = set; }
    BlockDirection getBlockSetDirection() const;  // NONE without a set
    virtual BlockColor currentColor() const { return BlockColor::None; }

    WayAhead look(const BlockSet* set) const;  // the next four in one go
    bool blocksAvailable(const BlockSet* set) const { return !look(set).opaque; }
    bool isBlockTypeInWay(const BlockSet* set, BlockType type) const;
    bool grayBlocksInWay(const BlockSet* set) const { return look(set).gray; }
    bool nonGrayBlocksInWay(const BlockSet* set) const { return look(set).nonGray; }
    bool boundaryBlocksInWay(const BlockSet* set, bool horizontal) const;  // on the border, or beyond
    bool nonGrayBlocksInWayBoundary(const BlockSet* set, bool horizontal) const;
    BlockList getCollidingBlocks(const BlockSet* set) const;
    BlockList getHoveringBlocksInWay(const BlockSet* set, bool skipGray) const;  // empty when the centre is in the way
    void getHoveringBlocksInWay(const BlockSet* set, bool skipGray, BlockList& found) const;
    bool blocksInRange(const BlockSet* set) const;
    bool canOccupyBlocks(const BlockSet* set, bool allowOpaque) const;
    void occupyBlocks(BlockSet* set, bool allowOpaque);
    void unoccupyBlocks(BlockSet* set);
    bool currentBlockSetInValidPos() const;

    // Grows `blocks` by all stopped blocks that touch them. False when a neighbour is barred. Visited marks stay.
    using BlockTest = bool (*)(const Block*);
    bool getBlocksAround(BlockList& blocks, BlockTest isBarred);
    static bool checkIsCenterOrSide(const Block* block);
    static bool checkIsCenter(const Block* block);
    bool blocksReachCenter(BlockList blocks);
    void updateHoveringBlockSets();  // no board has any: an assertion

    // --- What the moving set reports ---
    virtual void movedDown() {}
    virtual void movedLeft() {}
    virtual void movedRight() {}
    virtual void rotated() {}
    virtual void turnAround(BlockSet* set);  // reached the far side
    virtual void wallDetected(BlockSet* set, BlockDirection way, bool force);
    virtual void nonRegularBlockCollisionDetected(BlockSet*, BlockDirection, BlockType, const BlockList&) {}
    virtual void pickedUpHoveringBlock() {}
    virtual void blockStopped(BlockSet* set);
    virtual void gameOver() {}

    bool isWallBounceEnabled() const { return wallBounceEnabled_; }
    bool getWallBounceEnabled() const { return wallBounceEnabled_; }
    void setWallBounceEnabled(bool enabled) { wallBounceEnabled_ = enabled; }  // sets go round the board's corners

    // --- Pace, in frames ---
    virtual void speedMove();
    virtual void stopSpeedMove() { speedMove_ = false; }
    bool isSpeedMove() const { return speedMove_; }
    void speedUp();
    void speedDown();
    int getFallInterval() const { return fallInterval_; }
    void setFallInterval(int frames) { fallInterval_ = frames; }
    int getFallCountdown() const { return fallCountdown_; }
    void setFallCountdown(int frames) { fallCountdown_ = frames; }

    // --- Clearing in bulk. Blocks are marked, and collected in groups that vanish together ---
    virtual void clearBlock(Block* block);
    void unclearBlock(Block* block);
    void removeCleared(Block* block);
    const engine::RefVector<CompleteBlockGroup>& getCompletionGroups() const { return completionGroups_; }
    void explode(Block* block);  // with its neighbours, at once
    void clearCross(Block* block);
    void clearDiagonalCross();
    void clearFurthestBlocks(int count);
    void clearSingleBlock(Block* block);
    void piercePath(const engine::Vec2& start, int direction, int from);  // 0 down, 1 up, 2 right, 3 left; −1: the edge
    void removeAllSideBlocks();
    BlockList getBlocksDisconnectedFromCenter();
    bool compareBlocksByCenterVicinity(const Block* a, const Block* b) const;  // farther ones first

    // --- Rings ---
    virtual void checkForCompleteSquares(BlockSet* set);
    virtual void completeRing(int /*radius*/, BlockSet*) {}
    virtual void ringsFormed(const std::vector<int>& /*radii*/) {}
    virtual void dispatch_RingComplete(CompleteBlockGroup*) {}
    virtual void advanceCompleteSquares() {}
    void completeClearingAllRings();
    int getHighestCurrentRingClear() const;
    int calculateRingGaps(int ring);
    void fillAndForceRingClear(int radius, BlockSet* set);
    void forceRing() { forceRing(getHighestCurrentRingClear() + 1); }
    void forceRing(int radius) { fillAndForceRingClear(radius, nullptr); }
    Block* fillRandomBlock();           // into the empty cell nearest to the centre
    void shiftBlockSquare(int radius);  // the square vanishes, what lies outside closes up

    // Not into a cell that is taken.
    void moveBlockLeft(Block* block) { moveBlock(block, {-1, 0}); }
    void moveBlockRight(Block* block) { moveBlock(block, {1, 0}); }
    void moveBlockDown(Block* block) { moveBlock(block, {0, 1}); }  // to the next row
    void moveBlockUp(Block* block) { moveBlock(block, {0, -1}); }
    using Move = void (GameBoard::*)(Block*);
    bool moveBlockByOneSpot(Block* block, Move move);  // only a loose one; true when it stayed

    // --- Blocks that aren't opaque survive only beside opaque ones of their ring ---
    void addNonOpaqueRingBlockToEvaluate(Block* block);
    void addNonOpaqueRingSizeToEvaluate(int offset);  // of a column or row from the centre
    void evaluateNonOpaqueBlocks();
    void resetNonOpaqueBlocks();

protected:
    virtual void createGrid();
    virtual void drawBarrierBlocks();

    int fallInterval_ = 50;
    int fallCountdown_ = 50;
    bool speedMove_ = false;
    bool transitionedIn_ = false;

private:
    struct RingWalk;
    void evaluateNonOpaqueBlock(RingWalk& walk, Block* block, const engine::Vec2& cell);
    void removeNonOpaqueBlock(Block* block);
    void moveBlock(Block* block, const engine::Vec2& step);
    void clearInto(CompleteSimpleGroup* group, Block* block);
    void addIfNotEmpty(CompleteSimpleGroup* group);

    const int width_;
    const int height_;
    const int ringCount_;
    const engine::Vec2 center_;
    BoardMath math_;
    Mode mode_ = Mode::Playing;
    std::vector<Mode> modes_;
    engine::RefPtr<BoardGrid> grid_;
    engine::RefPtr<BlockSet> currentSet_;
    engine::RefVector<Block> blocks_;
    engine::RefVector<Block> spikeBlocks_;
    engine::RefVector<Block> clearedBlocks_;
    engine::RefVector<CompleteBlockGroup> completionGroups_;
    std::vector<int> ringsToEvaluate_;
    bool shiftToggle_ = false;
    bool wallBounceEnabled_ = true;
};

}  // namespace quorvel
