#pragma once

#include "quorvel/model/board/block/BlockGroup.h"

namespace quorvel {

class GameBoard;

// Where a block set is and what it is about to do. Snapshots and the search copy it whole.
struct BlockSetParameters {
    BlockDirection direction = BlockDirection::NONE;  // NONE: stopped for good
    engine::Vec2 pivot;                               // the cell that it is placed by
    engine::Vec2 size;                                // in cells, as last computed
    int fallSteps = 0;                                // kept steps along its direction, over its life
    bool falling = false;                             // a drop is under way
    bool outOfGrayZone = false;                       // has left the border that it came in through

    bool operator==(const BlockSetParameters&) const = default;
};

// The piece that the player steers: it comes in from one side of the board, moves sideways cell by cell, falls towards
// the centre and picks up the loose blocks that it runs into. In its own frame it always falls down.
//
// Each step is tried on the board first. The board answers what is in the way, and hears through its hooks what became
// of the step; a hook may end this set and make the next one before the call returns.
class BlockSet : public BlockGroup {
public:
    static constexpr int ENTRY_MARGIN = 4;  // cells at each end of a side where no set comes in

    explicit BlockSet(GameBoard* board = nullptr) : board_(board) {}
    // One block for each point, at an entry of the board. Placement −1 is a random one.
    static BlockSet* create(GameBoard* board, const Points& shape, int placement, BlockColor color);
    void init(Points shape, BlockColor color, int placement);

    GameBoard* getBoard() const { return board_; }
    void setBoard(GameBoard* board) { board_ = board; }
    const BlockSetParameters& getParameters() const { return now_; }
    void setParameters(const BlockSetParameters& parameters) { now_ = parameters; }

    BlockDirection getDirection() const { return now_.direction; }
    void setDirection(BlockDirection direction) { now_.direction = direction; }
    const engine::Vec2& getPivot() const { return now_.pivot; }
    const engine::Vec2& getSize() const { return now_.size; }
    void setSize(const engine::Vec2& size) { now_.size = size; }
    int getFallSteps() const { return now_.fallSteps; }
    int getPlacement() const { return placement_; }
    bool isFalling() const { return now_.falling; }
    bool isStopped() const { return now_.direction == BlockDirection::NONE; }
    bool isOutOfGrayZone() const { return now_.outOfGrayZone; }
    bool isHorizontal() const;  // its sideways moves run along x

    bool enter();  // from outside over the border; false when it finds no free cells
    // The player's steps. Without `pickUp` a set stops at the first block in its way. Moves return whether anything
    // changed, falls whether the step was made.
    bool moveLeft(bool pickUp);
    bool moveRight(bool pickUp);
    void beginFall();
    bool canFall(BlockDirection way);  // DOWN or UP, in its own frame
    bool moveDown(bool pickUp);
    bool moveUp(bool pickUp);
    bool moveFall(BlockDirection way, bool pickUp);
    void endFall() { now_.falling = false; }
    void move();  // the step towards the centre of a set that is moved sideways while still in the border
    virtual void stop();

    void changeDirectionRight();  // a quarter turn clockwise of the way it travels; nothing moves
    void changeDirectionLeft();
    void wallDetected(BlockDirection way, bool force);

    // What lies one step further on.
    BlockList simulateMoveRightAndGetCollidingBlocks();
    BlockList simulateMoveLeftAndGetCollidingBlocks();
    bool isGrayBeside(BlockDirection way);            // RIGHT or LEFT
    bool isBeside(bool (*test)(const Block*)) const;  // such a block lies to the left or right of one of its own
    BlockList getOverlappingBlocksBelow();
    BlockList getOverlappingBlockOfType(BlockType type);  // with all that is connected to them

    // Taking up blocks of the board; false when there was nothing to take.
    bool addBlocksAround(const BlockList& found);  // those found, with all that is connected to them
    bool addHoveringBlocks(BlockList* found);      // and all that lie behind them
    // Appends the blocks that come along when this one is taken, itself included, unless they are there already.
    virtual void getConnectedBlocks(Block* block, BlockList& connected);

    BlockColor getBlockSetColor() const;  // of the first block; Red for an empty set
    void setColor(BlockColor color);
    Block* getCenterBlock() const;  // the one nearest to the pivot
    bool containsBlock(const Block* block) const;
    int countBlocksAround(const engine::Vec2& cell) const;  // 0 to 4
    bool isCloseTo(int x, int y) const;                     // less than 3 cells from one of its blocks, both ways

    void setPosition(int x, int y);               // the pivot, and the blocks with it
    void shiftTemporaryPosition(int dx, int dy);  // only the blocks
    Block* addNewBlock(int x, int y, BlockColor color, bool addToView, bool attach);
    void removeBlock(Block* block);                              // forgets it; the block isn't told
    void deparentBlocks();                                       // tells the blocks; the list stays
    void generateBlockPattern(BlockColor color);                 // a single block at (0, 0); None is a random colour
    Block* generateSpecialBlock(BlockColor) { return nullptr; }  // this game has none
    int getInitialPattern() const;  // the tetromino that its pattern stands for; −1 for none

    // A set is seen only through its blocks: it has no picture of its own, no glow and no preview of where it lands.
    void updatePosition() {}
    void highlight() {}
    void unhighlight() {}
    void updateGhostBlocks() {}
    void cleanupGhostBlocks() {}

private:
    class Trial;
    bool moveSideways(BlockDirection way, bool pickUp);
    void take(Block* block);
    void placePivot();

    BlockSetParameters now_;
    GameBoard* board_;
    int placement_ = -1;
    int pattern_ = 0;
    int fallCount_ = 0;  // steps of the current drop
    // What is found on the way: kept, so that the search's countless steps allocate nothing.
    BlockList loose_;
    BlockList connected_;
};

}  // namespace quorvel
