#pragma once

#include "quorvel/model/board/BoardTypes.h"

namespace quorvel {

class GameBoard;

// Walks round a square ring of the board, counter-clockwise from its lowest left cell. Ring 0 lies round the centre.
// The walk never ends; hasNext() and hasPrev() count one round.
class RingBlocksIterator {
public:
    RingBlocksIterator() = default;
    RingBlocksIterator(GameBoard* board, int ring);

    void reset(int ring);
    void reset(bool fromEnd);  // the same ring, to be walked with next(), or with prev() from the end

    Block* next();  // null for an empty cell
    Block* prev();
    bool hasNext() const { return steps_ < length_; }
    bool hasPrev() const { return steps_ > 0; }

    int getCurrentIndex() const { return index_; }               // the place that next() visits
    const engine::Vec2& getCurrentPos() const { return cell_; }  // the cell visited last
    engine::Vec2 getCurrentCorner() const;                       // only while the index is at a corner
    int getIndexAfter(int index) const { return (index + 1) % length_; }
    int getIndexBefore(int index) const { return (index - 1 + length_) % length_; }
    int getLength() const { return length_; }
    Block* getBlockInRange(int x, int y) const;

private:
    engine::Vec2 cellAt(int index) const;

    GameBoard* board_ = nullptr;
    int ring_ = 0;
    int length_ = 12;
    int index_ = 0;
    int steps_ = 0;
    engine::Vec2 cell_;
};

}  // namespace quorvel
