#pragma once

#include "engine/base/Ref.h"
#include "quorvel/model/board/BoardTypes.h"

namespace quorvel {

class BlockSet;
class BoardSolutionContext;
class BoardSolutionSummary;
class GameBoard;

// Compares shapes, and knows what lies round a block set. Where a shape stands doesn't matter, nor which quarter turn
// it is in.
class GameBoardManager : public engine::Ref {
public:
    // --- Shapes ---
    // Whether `shape` lies within `target`, in how many quarter turns and whether only in the mirror. Both lists move
    // to the origin, and `shape` stays turned.
    static bool doesMatchShape(Points& target, Points& shape, bool allowMirror, int& rotations, bool& mirrored);
    // Appends `shape` as it lies within `target`, with one more cell of the target that touches it; nothing when it
    // doesn't fit.
    static void getMatchingShapePlusOne(const Points& target, Points shape, Points& out);
    // Those that stay uncovered when the target is laid over the cells, turned or mirrored. The first ones are covered
    // before later ones: what a set has picked up last sticks out.
    static Points getCellsOutside(const Points& target, const Points& cells);
    static Points transformShape(Points points, int quarterTurns, bool mirror);
    static void sortPoints(Points& points);                                         // by x, then by y
    static bool isEqualShapes(const Points& a, const Points& b) { return a == b; }  // the order matters
    static bool doesMatchShape(const Points& target, const BlockList& blocks);      // mirrored, too

    // --- The board ---
    virtual void init(GameBoard* board) { board_ = board; }
    // Appends the set's own blocks and all loose ones ahead of them, one behind the other; with neighbours also those
    // that touch these. All of them are marked as visited, and the caller clears that.
    virtual void getSurroundingBlocksAtDirection(BlockList& out, const BlockSet* set, BlockDirection direction,
                                                 bool withNeighbours) const;
    BlockList getSurroundingBlocks(const BlockSet* set) const;  // the set and all loose blocks that hang together
    // Where the set would only have to go on for a shape that fits; NONE when it is nowhere.
    virtual BlockDirection getBlockAttachDirection() const;
    bool isBlockAround(const Points& cells) const;
    bool isCombinableBlock(int x, int y) const;  // a loose one, that a set can pick up
    static bool isCombinableBlock(const Block* block);
    engine::Vec2 getDistToClosestWall(const engine::Vec2& cell, bool horizontal) const;

    // All solutions of a search, the shortest first; none without one. They belong to the search.
    void setSolutionContext(BoardSolutionContext* context) { context_ = context; }
    std::vector<BoardSolutionSummary*> calculateAllMoves() const;

private:
    void addIfAndSetFlag(BlockList& blocks, const engine::Vec2& cell) const;

    BoardSolutionContext* context_ = nullptr;
    GameBoard* board_ = nullptr;
};

}  // namespace quorvel
