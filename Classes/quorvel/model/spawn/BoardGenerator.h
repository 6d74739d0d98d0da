#pragma once

#include "quorvel/model/board/BoardTypes.h"

#include <deque>

namespace quorvel {

// Scatters blocks round the centre of an empty square board, never so that they close a ring.
class BoardGenerator {
public:
    enum class Cell : unsigned char { Open, Occupied, Rejected };

    explicit BoardGenerator(int size);

    void generateRandomScatteredInitialState(int count);  // at most `count` blocks beside the four of the centre

    int getSize() const { return size_; }
    Cell at(int x, int y) const { return cells_[x * size_ + y]; }
    Points getOccupied() const;  // column by column

private:
    struct Place {
        int x, y;
    };
    bool tryNextNode(Place place, float chance);
    bool ringNotFormed(Place place) const;
    void occupy(Place place);

    int size_;
    std::vector<Cell> cells_;
    std::deque<Place> queue_;
};

}  // namespace quorvel
