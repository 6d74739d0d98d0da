#pragma once

#include "shapes/joinable/SpriteBatchGridJoinableNode.h"
#include "shapes/model/CellGrid.h"
#include "shapes/view/Shape.h"

namespace shapes::view {

struct GridCell {
    engine::RefPtr<Shape> shape;  // the one in play here, and its block
    engine::RefPtr<SpriteBatchGridJoinableNode> joinable;
    engine::RefPtr<SpriteBatchGridJoinableNode> gridJoinable;  // the board's tile, in games that have them
    int x = 0;
    int y = 0;
};

using Grid = CellGrid<GridCell>;

}  // namespace shapes::view
