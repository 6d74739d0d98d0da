/*
 * Turns a list of open squares into a map of cells ringed with blocks, and finds in that map the
 * straight walls between the two. Walls must be made before releaseGrid empties the map.
 */
#include "brunquet/model/board/Grid.h"

namespace brunquet::model {

using engine::Vec2;
using muvex::IntPoint;

Grid::Grid(World& world, const std::vector<IntPoint>& openCells) : world_(world) {
    // All open cells go in first: addCell keeps what is there, so the loop below can't make a
    // block of one.
    for (const IntPoint& position : openCells) addCell(position, true);
    for (const IntPoint& position : openCells) {
        for (const IntPoint& step : {IntPoint(-1, -1), {-1, 0}, {0, -1}, {1, 1}, {1, 0}, {0, 1}, {1, -1}, {-1, 1}}) {
            addCell(position + step, false);
            // The flag points back at the open cell: step (1, 0) sets (-1, 0) in the right-hand
            // neighbour.
            getCell(position + step)->openNeighbours.set(IntPoint(-step.x, -step.y));
        }
    }
}

bool Grid::addCell(const IntPoint& position, bool open) {
    return cells_.try_emplace(position, world_, position, open).second;
}

Cell* Grid::getCell(const IntPoint& position) {
    const auto found = cells_.find(position);
    return found == cells_.end() ? nullptr : &found->second;
}

bool Grid::isOpen(const IntPoint& position) const {
    const auto found = cells_.find(position);
    return found != cells_.end() && found->second.open;
}

engine::RefVector<Wall> Grid::createWalls() {
    engine::RefVector<Wall> walls;
    for (const IntPoint& normal : {IntPoint(-1, 0), {0, -1}, {1, 0}, {0, 1}}) {
        const IntPoint along(std::abs(normal.y), std::abs(normal.x));
        // Right and upper borders lie one cell further on: under (2, 0) and (3, 0) the wall runs
        // from (64, 0) to (128, 0), above them from (64, 32) to (128, 32).
        const IntPoint farSide(std::max(normal.x, 0), std::max(normal.y, 0));
        const auto borders = [&](const IntPoint& cell) { return isOpen(cell) && !isOpen(cell + normal); };
        const auto corner = [&](const IntPoint& cell) {
            return Vec2(float(cell.x + farSide.x), float(cell.y + farSide.y)) * CELL;
        };
        // In this order a run is met at its lower or left end.
        for (const auto& [first, cell] : cells_) {
            if (cell.isMarked() || !borders(first)) continue;
            IntPoint beyond = first;
            for (; borders(beyond); beyond += along) getCell(beyond)->mark();
            walls.pushBack(Wall::create(world_, corner(first), corner(beyond), normal));
        }
        // A cell in a corner has borders on several sides, so each direction starts without marks.
        for (auto& [position, cell] : cells_) cell.unmark();
    }
    return walls;
}

}  // namespace brunquet::model
