#pragma once

#include "brunquet/model/board/Cell.h"
#include "brunquet/model/board/Wall.h"
#include "engine/base/Containers.h"

#include <map>
#include <utility>

namespace brunquet::model {

// Lays out the cells of a level: the open ones, and one ring of blocks round them.
class Grid {
public:
    using Cells = std::map<muvex::IntPoint, Cell>;

    Grid(World& world, const std::vector<muvex::IntPoint>& openCells);

    Cell* getCell(const muvex::IntPoint& position);            // null where there is none
    bool addCell(const muvex::IntPoint& position, bool open);  // false where there is one already
    float getCellSize() const { return CELL; }
    engine::RefVector<Wall> createWalls();                     // each as long as the border runs straight
    Cells releaseGrid() { return std::exchange(cells_, {}); }  // hands them over, and is empty

private:
    bool isOpen(const muvex::IntPoint& position) const;

    World& world_;
    Cells cells_;
};

}  // namespace brunquet::model
