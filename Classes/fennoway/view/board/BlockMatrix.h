#pragma once

#include "shapes/model/GridMarker.h"
#include "shapes/model/Points.h"

namespace fennoway {

// Which cells of a box on the board belong to a shape. Cells are named as on the board.
class BlockMatrix {
public:
    static BlockMatrix createForSize(const muvex::IntPoint& size) { return {{0, 0}, size}; }
    static BlockMatrix createForPoints(const shapes::Points& points) {
        BlockMatrix matrix(shapes::getOrigin(points), shapes::getSize(points));
        for (const auto& [x, y] : points) matrix.set(x, y, true);
        return matrix;
    }

    bool isInBounds(int x, int y) const {
        return x >= origin_.x && y >= origin_.y && x < origin_.x + size_.x && y < origin_.y + size_.y;
    }
    bool get(int x, int y) const { return cells_.get(x - origin_.x, y - origin_.y); }  // false outside
    void set(int x, int y, bool value) { cells_.set(x - origin_.x, y - origin_.y, value); }
    // What the cell holds afterwards.
    bool getAndSet(int x, int y, bool value) {
        set(x, y, value);
        return get(x, y);
    }
    // One entry for each cell that is set.
    std::vector<bool> getAll() const {
        std::vector<bool> all;
        for (int x = 0; x < size_.x; ++x) {
            for (int y = 0; y < size_.y; ++y) {
                if (cells_.get(x, y)) all.push_back(true);
            }
        }
        return all;
    }

private:
    BlockMatrix(const muvex::IntPoint& origin, const muvex::IntPoint& size)
        : origin_(origin), size_(size), cells_(size.x, size.y) {}

    muvex::IntPoint origin_;
    muvex::IntPoint size_;
    shapes::model::GridMarker cells_;
};

}  // namespace fennoway
