#pragma once

#include "engine/math/Rect.h"
#include "quorvel/model/board/BoardTypes.h"

namespace quorvel {

class DisplayBlock;
class GameBoard;

// Turns cells and steps between the board and the frame of a block set. In its own frame every set falls towards −y
// with +x to its right, and the board is always shown that way.
//
// "To" leads from the set's frame to the board, "from" back. Nothing here allocates unless it returns a list.
class BoardMath {
public:
    using Vec2 = engine::Vec2;

    BoardMath() = default;
    BoardMath(int width, int height) : width_(width), height_(height) {}
    void setSize(int width, int height);

    // Steps
    static Vec2 rotateTo(BlockDirection direction, const Vec2& step);
    static Vec2 rotateFrom(BlockDirection direction, const Vec2& step);

    // Cells
    Vec2 transformTo(BlockDirection direction, const Vec2& cell) const;
    Vec2 transformFrom(BlockDirection direction, const Vec2& cell) const;
    Vec2 getCorner(BlockDirection direction) const;  // the board cell that is (0, 0) in the set's frame

    // Directions
    static BlockDirection getOpposite(BlockDirection direction);
    static BlockDirection turnClockwise(BlockDirection direction);         // as a set goes round a corner to the right
    static BlockDirection turnCounterClockwise(BlockDirection direction);  // NONE stays NONE in both
    static bool isHorizontal(BlockDirection direction);                    // its sideways moves run along x
    static int getTurnDelta(BlockDirection from, BlockDirection to);       // 1 clockwise, −1 back, 2 opposite, else 0
    // Clockwise, 0 to 3: how far the board is turned so that a set of this direction falls down the screen.
    static int getQuarterTurns(BlockDirection direction);
    // The step towards the board corner between the two sides that sets of these directions enter from.
    static Vec2 getCornerBetween(BlockDirection a, BlockDirection b);

    // Lists of cells, changed in place
    static engine::Rect normalizePoints(Points& points);  // to the origin; returns where they were, in whole cells
    static Points& rotateCW(Points& points);              // (x, y) becomes (−y, x)

    // Blocks
    static engine::Rect getBox(const BlockList& blocks);  // from their lowest column and row to their highest
    static Vec2 getPositionOnBlocks(const BlockList& blocks, const Vec2& anchor);  // a fraction of their box
    Block* getBestBlock(const Block* reference, const BlockList& blocks, BlockDirection direction,
                        BestRefrenceBlockAlgorithm algorithm) const;

    // On the screen, in the space that the playing board lies in, as the board is shown for its current set.
    static Vec2 getWorldPositionOfBlockOnBoard(GameBoard* board, const Vec2& cell, const Vec2& offset);
    static engine::Rect getWorldRectOfBlocksOnBoard(GameBoard* board, const BlockList& blocks);  // of cell centres
    // The block of the current set that is nearest to a fraction of its box.
    static DisplayBlock* getBlockAccordingToWorldAnchor(GameBoard* board, const Vec2& anchor, bool horizontalFirst);

private:
    int width_ = 0;
    int height_ = 0;
};

}  // namespace quorvel
