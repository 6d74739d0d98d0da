#pragma once

#include "shapes/model/CellGrid.h"
#include "shapes/model/Shape.h"

namespace shapes::model {

struct GridCell {
    engine::RefPtr<Shape> shape;      // the one in play here, or none
    engine::RefPtr<Shape> gridShape;  // the board's tile, which is in nobody's way; not every game has them
    int x = 0;
    int y = 0;
};

using Grid = CellGrid<GridCell>;

}  // namespace shapes::model
