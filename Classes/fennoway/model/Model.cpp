/*
 * Keeps track of which shape occupies which cell while shapes appear, are shifted, fall and are
 * cleared. A spawned shape is listed in topShapes_ as waiting, while dropShapes() walks shapes_.
 * Rows from findFullRows() have to go through cutOutRow() before removeRow(). Spawning draws on a
 * seeded generator, so a seed must have been set, by init() or directly, since the last destroy().
 */
#include "fennoway/model/Model.h"

#include "engine/base/Random.h"
#include "muvex/utils/Assertion.h"

#include <algorithm>

namespace fennoway {

using muvex::Assertion;
using muvex::IntPoint;

namespace {

const Points lyingPair = {{0, 0}, {1, 0}}, standingPair = {{0, 0}, {0, 1}};

// Two in three are pairs. The tutorial's seed counts on this order.
const Points spawnCatalogue[] = {
    lyingPair,
    standingPair,
    lyingPair,
    standingPair,
    lyingPair,
    standingPair,
    lyingPair,
    standingPair,  //
    lyingPair,
    standingPair,               //
    {{0, 0}, {1, 0}, {2, 0}},   //
    {{0, 0}, {1, 0}, {0, -1}},  //
    {{0, 0}, {1, 0}, {1, -1}},  //
    {{0, 0}, {1, 0}, {0, 1}},   //
    {{0, 0}, {1, 0}, {1, 1}},
};

}  // namespace

void Model::init() {
    BoardModel::init();
    setRandomGeneratorSeed(engine::uniformInt(0, 200000));
}

void Model::destroy() {
    BoardModel::destroy();
    topShapes_.clear();
    gridShapes_.clear();
    randomGenerator_.reset();
}

void Model::setRandomGeneratorSeed(int seed) { randomGenerator_ = muvex::random::Generator::create(seed); }

// The board

model::Grid* Model::createGrid(int width, int height, bool withGridShapes) {
    model::Grid* grid = BoardModel::createGrid(width, height);
    if (!withGridShapes) return grid;
    for (const model::GridCell& cell : grid->getCells()) generateGridShapeAtCell(cell.x, cell.y);
    return grid;
}

model::Shape* Model::generateGridShapeAtCell(int x, int y) {
    model::Shape* tile = model::Shape::create({{x, y}});
    getGrid()->getCell(x, y)->gridShape = tile;
    gridShapes_.pushBack(tile);
    return tile;
}

void Model::generateShapeOnGrid(const Points& points) {
    // Not added to shapes_, so dropShapes() passes it by: it holds others up but doesn't fall
    // itself.
    gridShapes_.pushBack(model::Shape::create(points));
    occupy(points, gridShapes_.back());
}

// New shapes

void Model::spawnTopShapes() {
    for (int attempt = 0; attempt < 2; ++attempt) {
        model::Shape* shape = generateSpawnShape();
        if (!tryPlaceShapeOnTop(shape)) continue;
        shapes_.pushBack(shape);
        topShapes_.pushBack(shape);
    }
}

model::Shape* Model::spawnCustomShape(const Points& points) {
    Assertion::make(std::ranges::none_of(points, [this](const IntPoint& point) { return getShapeAt(point); }));
    model::Shape* shape = createShapeForPoints(points);
    if (shape) topShapes_.pushBack(shape);
    return shape;
}

model::Shape* Model::generateSpawnShape() {
    return generateShape(engine::pickOne(randomGenerator_->twister, spawnCatalogue));
}

// The last column never gets a new shape: filling it is the player's job.
bool Model::tryPlaceShapeOnTop(model::Shape* shape) {
    shapes::normalizePoints(shape->points);
    // On a board of 8 by 15, a lying pair measures 2 by 1 and leaves room of (5, 14): its left
    // cell lands in columns 0 to 5 of the top row, its right one no further than column 6.
    const IntPoint room = IntPoint(getGrid()->width - 1, getGrid()->height) - shapes::getSize(shape->points);
    if (!Assertion::make(room.x >= 0 && room.y >= 0)) return false;

    // Drawn before the place is checked, so a try that fails uses up its draw too. Changing this
    // order changes what a given seed yields.
    const IntPoint corner(engine::uniformInt(randomGenerator_->twister, 0, room.x), room.y);
    const auto isTaken = [&](const IntPoint& point) { return getShapeAt(point + corner) != nullptr; };
    if (std::ranges::any_of(shape->points, isTaken)) return false;

    for (IntPoint& point : shape->points) point += corner;
    occupy(shape->points, shape);
    return true;
}

// Moving

bool Model::canMove(const model::Shape* shape, const IntPoint& step) const {
    Assertion::make(std::abs(step.x) + std::abs(step.y) == 1);
    return std::ranges::all_of(shape->points, [&](const IntPoint& point) {
        const model::GridCell* cell = getGrid()->getCell(point + step);
        return cell && (!cell->shape || cell->shape == shape);
    });
}

bool Model::move(model::Shape* shape, const IntPoint& step) {
    // canMove() is true for a shape without points, as there is no cell to object. Without the
    // check for empty, dropShapes() would go on moving such a shape for ever.
    if (shape->points.empty() || !canMove(shape, step)) return false;
    // The old cells are cleared before the new ones are written: a pair going from columns 2 and 3
    // to 3 and 4 would otherwise lose column 3.
    occupy(shape->points, nullptr);
    for (IntPoint& point : shape->points) point += step;
    occupy(shape->points, shape);
    return true;
}

std::vector<int> Model::dropShapes() {
    std::vector<int> falls(shapes_.size());
    // In one pass a shape falls by one row at most, and the passes go on until one moves nothing.
    // A shape listed before the one beneath it may be blocked at first and follow in a later pass.
    for (bool moved = true; std::exchange(moved, false);) {
        for (std::size_t i = 0; i < shapes_.size(); ++i) {
            if (!move(shapes_[i], {0, -1})) continue;
            ++falls[i];
            moved = true;
        }
    }
    return falls;
}

// Clearing

std::vector<int> Model::findFullRows() const {
    std::vector<int> rows;
    for (int y = 0; y < getGrid()->height; ++y) {
        // The count relies on getShapeAt() giving null just beyond the right edge.
        int x = 0;
        while (getShapeAt({x, y})) ++x;
        if (x == getGrid()->width) rows.push_back(y);
    }
    return rows;
}

void Model::splitShape(const Points& points) {
    const model::Shape* whole = points.empty() ? nullptr : getShapeAt(points.front());
    // The order of the cells doesn't matter here. A shape that is a single cell already is thus
    // left as it is by cutOutRow().
    if (!whole || !std::ranges::is_permutation(whole->points, points)) BoardModel::splitShape(points);
}

void Model::cutOutRow(int y) {
    for (int x = 0; x < getGrid()->width; ++x) splitShape({{x, y}});
}

void Model::removeRow(int y) {
    for (int x = 0; x < getGrid()->width; ++x) {
        // The piece is removed whole, so a shape that hasn't been cut out would lose its cells in
        // other rows as well.
        model::Shape* piece = getShapeAt({x, y});
        if (Assertion::make(piece != nullptr)) removeShape(piece);
    }
}

}  // namespace fennoway
