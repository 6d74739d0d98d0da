#pragma once

#include "brunquet/model/board/Cell.h"
#include "brunquet/model/board/Wall.h"
#include "engine/base/Containers.h"

#include <map>

namespace brunquet::model {

// All cells of a level: the open ones, and one ring of blocks round them.
class Grid {
public:
    Grid(World& world, const std::vector<muvex::IntPoint>& openCells);

    Cell* getCell(const muvex::IntPoint& position);            // null where there is none
    bool addCell(const muvex::IntPoint& position, bool open);  // false where there is one already
    float getCellSize() const { return CELL; }
    std::map<muvex::IntPoint, Cell>& getCells() { return cells_; }
    engine::RefVector<Wall> createWalls() const;  // each as long as the border runs straight

private:
    bool isOpen(const muvex::IntPoint& position) const;

    World& world_;
    std::map<muvex::IntPoint, Cell> cells_;
};

}  // namespace brunquet::model
