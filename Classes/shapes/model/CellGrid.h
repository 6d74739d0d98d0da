#pragma once

#include "engine/base/Ref.h"
#include "muvex/model/core/vars/IntPoint.h"

#include <algorithm>
#include <vector>

namespace shapes {

// A rectangle of cells that know their own x and y. Its size never changes.
template <class Cell>
class CellGrid : public engine::Ref {
public:
    static CellGrid* create(int width, int height) { return engine::autoreleased(new CellGrid(width, height)); }

    // Null off the board, which is how callers test for its edge.
    Cell* getCell(int x, int y) {
        return x < 0 || y < 0 || x >= width || y >= height ? nullptr : &cells_[x * height + y];
    }
    Cell* getCell(const muvex::IntPoint& at) { return getCell(at.x, at.y); }
    std::vector<Cell>& getCells() { return cells_; }  // column by column, each from the bottom

    const int width;
    const int height;

private:
    CellGrid(int columns, int rows) : width(std::max(columns, 0)), height(std::max(rows, 0)), cells_(width * height) {
        for (int i = 0; i < width * height; ++i) {
            cells_[i].x = i / height;
            cells_[i].y = i % height;
        }
    }

    std::vector<Cell> cells_;
};

}  // namespace shapes
