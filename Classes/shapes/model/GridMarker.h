#pragma once

#include <algorithm>
#include <vector>

namespace shapes::model {

// A flag for each cell of a board: where a flood fill has been already.
class GridMarker {
public:
    GridMarker(int width, int height) : width_(width), height_(height), marks_(std::max(width * height, 0)) {}

    bool get(int x, int y) const { return isInside(x, y) && marks_[x * height_ + y]; }

    // Whether the flag has changed: set(x, y, true) is true on the first visit of a cell of the board.
    bool set(int x, int y, bool value) {
        if (!isInside(x, y) || get(x, y) == value) return false;
        marks_[x * height_ + y] = value;
        return true;
    }

    void clear() { marks_.assign(marks_.size(), false); }

private:
    bool isInside(int x, int y) const { return x >= 0 && y >= 0 && x < width_ && y < height_; }

    int width_;
    int height_;
    std::vector<bool> marks_;
};

}  // namespace shapes::model
