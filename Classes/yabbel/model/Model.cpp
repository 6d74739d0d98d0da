/*
 * Fills the grid with randomly grown shapes and closes the gaps that matches leave. Both use
 * generateShapeAtCell, which draws from the seeded engine, so the same seed and the same calls
 * give the same shapes.
 */
#include "yabbel/model/Model.h"

#include "yabbel/model/RandomHelper.h"

namespace yabbel {

using muvex::IntPoint;
using shapes::Points;

void Model::init() {
    BoardModel::init();
    shapeSizeRange_ = {};
}

model::Grid* Model::createGrid(int width, int height, bool fill) {
    model::Grid* grid = BoardModel::createGrid(width, height);
    for (const model::GridCell& cell : grid->getCells()) {
        // A shape grown from an earlier cell may already cover this one.
        if (fill && !cell.shape) generateShapeAtCell(cell.x, cell.y);
    }
    return grid;
}

// Candidates are listed more than once, and each draw counts: any change here deals every level anew.
model::Shape* Model::generateShapeAtCell(int x, int y) {
    Points candidates;
    const auto addFreeNeighbours = [&](const IntPoint& cell) {
        for (const IntPoint& step : shapes::EDGE_STEPS) {
            // Cells outside the grid have no cell object, so the first test keeps growth on the
            // board.
            if (getGrid()->getCell(cell + step) && !getShapeAt(cell + step)) candidates.push_back(cell + step);
        }
    };
    addFreeNeighbours({x, y});
    model::Shape* shape = createShapeForPoints({{x, y}});

    const int size = engine::uniformInt(RandomHelper::engine, shapeSizeRange_.least, shapeSizeRange_.most);
    // A start that is hemmed in runs out of candidates and may stay below the least size.
    while (std::ssize(shape->points) < size && !candidates.empty()) {
        const int drawn = engine::uniformInt(RandomHelper::engine, 0, static_cast<int>(candidates.size()) - 1);
        // Fills the drawn place with the last candidate, so removal shifts nothing.
        const IntPoint cell = std::exchange(candidates[drawn], candidates.back());
        candidates.pop_back();
        addFreeNeighbours(cell);
        // A repeated candidate may have been taken since it was listed. It adds no block, but its
        // neighbours have been listed once more by then.
        if (getShapeAt(cell)) continue;

        addFreeNeighbours(cell);
        occupy({cell}, shape);
        shape->points.push_back(cell);
    }
    return shape;
}

void Model::moveGapsDown(model::Shapes& moved) {
    const int height = getGrid()->height;
    for (int x = 0; x < getGrid()->width; ++x) {
        // Goes from the top down and skips shapes already in moved, so a part sinks one row per
        // call. With blocks at 3 and 0, the upper one drops to 2 and row 1 stays open for a later
        // call.
        for (int gap = height - 1; gap >= 0; --gap) {
            if (getShapeAt({x, gap})) continue;
            int above = gap + 1;
            while (above < height && !getShapeAt({x, above})) ++above;

            if (above == height) {
                moved.pushBack(generateShapeAtCell(x, gap));
            } else if (!moved.contains(getShapeAt({x, above}))) {
                moved.pushBack(dropPartAt({x, above}));
            }
        }
    }
}

// What hangs over gaps breaks off from its shape and sinks by a row.
model::Shape* Model::dropPartAt(const IntPoint& cell) {
    Points loose;
    getAllAdjescentPointsThatCanMoveDownTogether(cell, loose);
    splitShape(loose);

    // Looked up after the split, as the cell may now belong to a new shape.
    model::Shape* part = getShapeAt(cell);
    // All old cells are vacated before the new ones are taken. A part in rows 2 and 3 moves to 1
    // and 2, and clearing afterwards would wipe row 2.
    occupy(part->points, nullptr);
    for (IntPoint& point : part->points) --point.y;
    occupy(part->points, part);
    return part;
}

}  // namespace yabbel
