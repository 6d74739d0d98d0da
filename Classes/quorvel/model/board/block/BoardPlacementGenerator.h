#pragma once

#include "engine/base/Ref.h"
#include "quorvel/model/board/BoardTypes.h"

namespace quorvel {

// Finds the place at the edge of a square board where a new shape comes in, and turns it so that it looks to the
// player as the level drew it. Its lowest row then lies on the border, the rest outside.
//
// A placement counts the entries round the board: from the right end of the top side to its left end, then the right
// side, the bottom and the left side, each from its higher end. Any number counts on round the board; −1 is random.
class BoardPlacementGenerator : public engine::Ref {
public:
    // `points` moves to the origin. `margin` cells at each end of a side are no entries.
    static BoardPlacementGenerator* create(Points& points, int placement, int boardWidth, int margin);

    BlockDirection getDirection() const { return direction_; }
    const engine::Vec2& getPos() const { return pivot_; }
    const engine::Vec2& getSize() const { return size_; }
    const Points& getPoints() const { return points_; }

    void placeBlocksAt(int placement);
    void placeUp(int along);
    void placeRight(int along);
    void placeDown(int along);
    void placeLeft(int along);

    void turnRight();
    void setPosition(int x, int y);
    bool isEven() const;  // in both directions
    void swapSize();

private:
    BoardPlacementGenerator(Points& points, int boardWidth, int margin);
    void place(BlockDirection direction, int x, int y, int quarterTurns);

    int boardWidth_;
    int margin_;
    BlockDirection direction_ = BlockDirection::NONE;
    engine::Vec2 size_;
    engine::Vec2 pivot_;
    Points points_;
};

}  // namespace quorvel
