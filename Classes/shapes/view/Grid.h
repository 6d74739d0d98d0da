#pragma once

#include "shapes/joinable/SpriteBatchGridJoinableNode.h"
#include "shapes/model/CellGrid.h"
#include "shapes/view/Shape.h"

namespace shapes::view {

struct GridCell {
    engine::RefPtr<Shape> shape;  // the one in play here, and its block
    engine::RefPtr<SpriteBatchGridJoinableNode> joinable;
    engine::RefPtr<Shape> gridShape;  // the board's tile and its block, in games that have them
    engine::RefPtr<SpriteBatchGridJoinableNode> gridJoinable;
    int x = 0;
    int y = 0;
};

using Grid = CellGrid<GridCell>;

}  // namespace shapes::view
