/*
 * Keeps two records of a board in step: each cell refers to its shape, and each shape lists its
 * points. Creating, removing, splitting and merging change both, with occupy() writing the cells.
 * Flood fills over the cells find connected parts, and a split uses them to turn the remains into
 * new shapes. The grid must exist before cells are changed or searched, though getShapeAt()
 * answers null without one.
 */
#include "shapes/model/BoardModel.h"

#include "muvex/utils/Assertion.h"
#include "muvex/utils/render/nodehelper.h"
#include "shapes/model/GridMarker.h"

#include <algorithm>

namespace shapes {

using muvex::Assertion;
using muvex::IntPoint;

namespace {

// Expects the points grouped by column, because unique() compares neighbours only: (0, 0), (0, 1),
// (1, 2) becomes (0, 0), (1, 2).
Points firstOfEachColumn(Points points) {
    const auto rest = std::ranges::unique(points, {}, &IntPoint::x);
    points.erase(rest.begin(), rest.end());
    return points;
}

}  // namespace

BoardModel::~BoardModel() { dropLoop(); }

void BoardModel::init() {
    Assertion::make(!loop_ && !grid_, "the last level is still there");
    dropLoop();
    loop_ = muvex::MainGameLoop::createRunning();
    muvex::nodehelper::helper()->loop(loop_);
}

void BoardModel::destroy() {
    grid_.reset();
    shapes_.clear();
    dropLoop();
}

// A level may end from within its own loop, so the loop goes with the frame.
void BoardModel::dropLoop() {
    if (!loop_) return;
    muvex::nodehelper::helper()->loop(nullptr);
    loop_->stop();
    if (!isDying()) engine::keepForFrame(loop_);
    loop_.reset();
}

model::Grid* BoardModel::createGrid(int width, int height) {
    Assertion::make(!grid_);
    grid_ = model::Grid::create(width, height);
    return grid_;
}

void BoardModel::increaseGridSize(int columns, int rows) {
    model::Grid* larger = model::Grid::create(grid_->width + columns, grid_->height + rows);
    // getShapeAt() still reads the old grid here, so grid_ may be replaced only after the loop.
    // Cells beyond the old edge get null.
    for (model::GridCell& cell : larger->getCells()) cell.shape = getShapeAt({cell.x, cell.y});
    grid_ = larger;
}

model::Shape* BoardModel::getShapeAt(const IntPoint& at) const {
    const model::GridCell* cell = grid_ ? grid_->getCell(at) : nullptr;
    return cell ? cell->shape.get() : nullptr;
}

// Writes the cells only; keeping the shape's own points in line is up to the caller.
void BoardModel::occupy(const Points& points, model::Shape* shape) {
    for (const IntPoint& point : points) {
        model::GridCell* cell = grid_->getCell(point);
        if (Assertion::make(cell != nullptr)) cell->shape = shape;
    }
}

// A shape that held these cells before keeps its points and its place in the list. splitShape()
// counts on this and tidies up the old shape itself.
model::Shape* BoardModel::createShapeForPoints(const Points& points) {
    if (points.empty()) return nullptr;
    model::Shape* shape = model::Shape::create(points);
    shapes_.pushBack(shape);
    occupy(points, shape);
    return shape;
}

void BoardModel::removeShape(model::Shape* shape) {
    // Emptying the cells and the list gives up references to the shape, so it is kept alive first.
    // Its points are cleared only after occupy() has used them.
    engine::keepForFrame(shape);
    occupy(shape->points, nullptr);
    shape->points.clear();
    shapes_.eraseObject(shape);
}

void BoardModel::splitShape(const Points& points) {
    model::Shape* whole = points.empty() ? nullptr : getShapeAt(points.front());
    if (!Assertion::make(whole != nullptr)) return;

    engine::keepForFrame(whole);
    // The new shape takes its cells first, so that cells still belonging to the old one are
    // exactly the rest.
    createShapeForPoints(points);
    for (const IntPoint& point : whole->points) {
        // Cells taken by an earlier round are passed over. Splitting the middle off a row of five
        // gives one shape of one block and two shapes of two.
        if (getShapeAt(point) != whole) continue;
        Points rest;
        getPointsOfSameShapeForCell(point, rest);
        createShapeForPoints(rest);
    }
    whole->points.clear();
    shapes_.eraseObject(whole);
}

// The shape after a merged one is passed over until the next call. Boards would come out differently without that.
void BoardModel::mergeSmallShapes(model::Shapes& among, model::Shapes& merged) {
    for (std::size_t i = 0; i < among.size(); ++i) {
        model::Shape* small = among[i];
        // A shape whose first cell now belongs to another, or that has no points, is left alone.
        const bool isInPlay = !small->points.empty() && getShapeAt(small->points.front()) == small;
        model::Shape* neighbour = isInPlay && small->points.size() <= 2 ? findSmallestNeighbour(small) : nullptr;
        if (!neighbour) continue;

        merged.pushBack(small);
        // The neighbour grows at once, and sizes are read afresh at each turn: a single block that
        // has taken in a pair counts three and is no longer small.
        occupy(small->points, neighbour);
        neighbour->points.insert(neighbour->points.end(), small->points.begin(), small->points.end());
        among.erase(i);
    }
}

// From five blocks on, all count as equally large. Among equals, the one found last round the shape wins.
model::Shape* BoardModel::findSmallestNeighbour(const model::Shape* shape) const {
    Points around;
    for (const IntPoint& point : shape->points) addPointsAround(point.x, point.y, around);

    // Sizes 5 and 7 both count as 5, so the one found later wins, while a shape of 3 beats either.
    // Cells may turn up twice in `around`, which doesn't change the result.
    const auto bulk = [](const model::Shape* one) { return std::min<std::size_t>(one->points.size(), 5); };
    model::Shape* smallest = nullptr;
    for (const IntPoint& point : around) {
        model::Shape* other = getShapeAt(point);
        if (other && other != shape && (!smallest || bulk(other) <= bulk(smallest))) smallest = other;
    }
    return smallest;
}

void BoardModel::addPointsAround(int x, int y, Points& out) const {
    for (const IntPoint& step : EDGE_STEPS) {
        if (grid_->getCell(IntPoint(x, y) + step)) out.push_back(IntPoint(x, y) + step);
    }
}

// Works with its own stack instead of recursion. A cell may be stacked by several neighbours, but
// the marker lets it through once, so spreadsTo is asked at most once per cell. A start off the
// board yields nothing.
void BoardModel::floodFill(const IntPoint& start, Points& out,
                           const std::function<bool(const IntPoint&)>& spreadsTo) const {
    model::GridMarker visited(grid_->width, grid_->height);
    for (Points stack{start}; !stack.empty();) {
        const IntPoint point = stack.back();
        stack.pop_back();
        if (!visited.set(point.x, point.y, true) || !spreadsTo(point)) continue;
        out.push_back(point);
        addPointsAround(point.x, point.y, stack);
    }
}

void BoardModel::getPointsOfSameShapeForCell(const IntPoint& start, Points& out) const {
    Assertion::make(out.empty());
    const model::Shape* shape = getShapeAt(start);
    if (shape) floodFill(start, out, [&](const IntPoint& point) { return getShapeAt(point) == shape; });
}

void BoardModel::getAllAdjescentPointsThatCanMoveDownTogether(const IntPoint& start, Points& out) const {
    Assertion::make(out.empty());
    const model::Shape* shape = getShapeAt(start);
    if (!shape) return;
    // The point is a copy, since it walks down its column to the first cell that isn't the
    // shape's. With blocks at (2, 3) and (2, 4) and nothing at (2, 2), both pass; a column that
    // reaches the floor ends at y = -1 and fails. The fill doesn't spread through failing cells.
    floodFill(start, out, [&](IntPoint point) {
        if (getShapeAt(point) != shape) return false;
        while (getShapeAt(point) == shape) --point.y;
        return point.y >= 0 && !getShapeAt(point);
    });
}

Points BoardModel::findBottomPointsOfShape(const model::Shape* shape) {
    Points points = shape->points;
    sortPoints(points);
    return firstOfEachColumn(std::move(points));
}

Points BoardModel::findUpperPointsOfShape(const model::Shape* shape) {
    Points points = shape->points;
    // Negating y puts the highest point of a column first: (1, 5) sorts as (1, -5), ahead of (1,
    // 2), and is the one kept.
    std::ranges::sort(points, {}, [](const IntPoint& point) { return IntPoint(point.x, -point.y); });
    return firstOfEachColumn(std::move(points));
}

}  // namespace shapes
