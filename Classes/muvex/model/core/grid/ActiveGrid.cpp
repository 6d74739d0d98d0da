/*
 * Switches objects on while at least one cell they cover is active. Adding an object links its
 * CellObject with each covered Cell in both directions, and the object's reference count is the
 * sum of the activations of those cells. Linking to a cell passes on its present count, and
 * setCellActive() then moves both by one. World cells may be negative; offset_ turns them into
 * array indexes, and cells beyond the array are skipped.
 */
#include "muvex/model/core/grid/ActiveGrid.h"

#include "muvex/utils/Assertion.h"
#include "muvex/utils/MathUtils.h"

#include <algorithm>
#include <cmath>
#include <set>

namespace muvex::grid::active {

using engine::Rect;
using engine::Size;
using engine::Vec2;

namespace {

// A plain cast cuts towards zero and would put -0.5 into cell 0 beside 0.5; this gives -1.
int floored(float value) { return static_cast<int>(std::floor(value)); }

}  // namespace

int Object::objectIds = 0;

void CellObject::addActiveReferenceCount(int delta) {
    Assertion::make(delta != 0);
    activeReferenceCount += delta;
    Assertion::make(activeReferenceCount >= 0);
    // With two covered cells switched on in turn the count goes 1, 2, and the object hears only of
    // the first. Switching one off leaves 1, and it stays on.
    setActive(activeReferenceCount != 0);
}

void CellObject::setActive(bool nowActive) {
    if (active == nowActive) return;
    active = nowActive;
    object->setActive(active);
}

void Cell::add(CellObject* object) {
    // A second link would count the cell's activations twice.
    if (holds(object)) return;
    objects.push_back(object);
    object->cells.push_back(this);
    // A cell activated twice hands over 2, to match the two decrements that will follow. Zero is
    // left out because addActiveReferenceCount() rejects it.
    if (activeCount >= 1) object->addActiveReferenceCount(activeCount);
}

bool Cell::holds(const CellObject* object) const {
    return std::find(objects.begin(), objects.end(), object) != objects.end();
}

Grid* Grid::create(float cellSize, const Rect& bounds) { return autoreleased(new Grid(cellSize, bounds)); }

// The two extra cells cover a part cell at either end. With cells of 10 and bounds from -15 to 10,
// the width of 25 gives 2 + 2 = 4 cells: world cells -2 to 1, which an offset of 2 maps to indexes
// 0 to 3. The offset and the cells are computed from the cell size and the grid size, so those
// members must be declared first.
Grid::Grid(float cellSize, const Rect& bounds)
    : cellSize_(cellSize),
      size_{floored(bounds.size.width / cellSize) + 2, floored(bounds.size.height / cellSize) + 2},
      offset_(-toWorldCell(bounds.origin)),
      cells_(generateGrid(size_)) {}

Grid::Matrix Grid::generateGrid(const IntSize& size) {
    Matrix matrix(std::max(size.width, 0));
    for (int x = 0; x < size.width; ++x) {
        for (int y = 0; y < size.height; ++y) matrix[x].push_back(AtomicRef<Cell*>::adopt(new Cell({x, y})));
    }
    return matrix;
}

Grid::~Grid() = default;

IntPoint Grid::toWorldCell(const Vec2& point) const {
    return {floored(point.x / cellSize_), floored(point.y / cellSize_)};
}

IntPoint Grid::convertToGrid(const Vec2& point) const { return toWorldCell(point) + offset_; }

// A size has no position, so no offset applies, and part cells are cut: 25 becomes 2 with cells of
// 10.
IntSize Grid::convertToGrid(const Size& size) const {
    return {floored(size.width / cellSize_), floored(size.height / cellSize_)};
}

// Gives the cell's lower-left corner; where a point lay inside the cell is lost.
Vec2 Grid::convertFromGrid(const IntPoint& index) const {
    const IntPoint cell = index - offset_;
    return Vec2(static_cast<float>(cell.x), static_cast<float>(cell.y)) * cellSize_;
}

Size Grid::convertFromGrid(const IntSize& size) const {
    return Size(static_cast<float>(size.width), static_cast<float>(size.height)) * cellSize_;
}

bool Grid::isWithinBounds(int x, int y) const { return x >= 0 && x < size_.width && y >= 0 && y < size_.height; }

Cell* Grid::getCell(int x, int y) const { return isWithinBounds(x, y) ? cells_[x][y].get() : nullptr; }

CellObject* Grid::getCellObject(Object* object) const {
    const auto it = objects_.find(object);
    return it == objects_.end() ? nullptr : it->second.get();
}

CellObject* Grid::getOrCreateCellObject(Object* object) {
    auto& known = objects_[object];
    if (!known) known = AtomicRef<CellObject*>::adopt(new CellObject(object));
    return known;
}

void Grid::addToWorldCell(CellObject* object, const IntPoint& cell) {
    const IntPoint index = cell + offset_;
    // An object wholly outside the bounds keeps its record but has no cell to switch it on.
    if (Cell* found = getCell(index.x, index.y)) found->add(object);
}

void Grid::add(Object* object, const Rect& rect) {
    // Holds the record throughout, since linking to an active cell calls the object, which may
    // remove itself. Cells from an earlier add stay linked, so a moved object has to be removed
    // first.
    const AtomicRef<CellObject*> known = getOrCreateCellObject(object);
    // Both ends are included: with cells of 10, a span from 10 to 20 covers cells 1 and 2.
    const IntPoint first = toWorldCell(rect.origin), last = toWorldCell(rect.origin + Vec2(rect.size));
    for (int x = first.x; x <= last.x; ++x) {
        for (int y = first.y; y <= last.y; ++y) addToWorldCell(known, {x, y});
    }
}

void Grid::add(Object* object, const Vec2& centre, float radius) {
    // Uses the square around the circle, so a cell at its corner may count without being touched.
    add(object, Rect(centre - Vec2(radius, radius), Size(2 * radius, 2 * radius)));
}

// The cells that its edges cross, and those whose lower-left corner lies inside.
void Grid::add(Object* object, const std::vector<Vec2>& polygon) {
    const AtomicRef<CellObject*> known = getOrCreateCellObject(object);
    std::vector<IntPoint> crossed;
    for (size_t i = 0; i < polygon.size(); ++i) {
        // The remainder joins the last point to the first and closes the outline.
        getCellsForLine(polygon[i], polygon[(i + 1) % polygon.size()], crossed);
    }
    std::set<IntPoint> covered(crossed.begin(), crossed.end());

    // Fewer than three points enclose nothing, and front() needs at least one.
    if (polygon.size() >= 3) {
        IntPoint first = toWorldCell(polygon.front()), last = first;
        for (const auto& point : polygon) {
            const IntPoint cell = toWorldCell(point);
            first = {std::min(first.x, cell.x), std::min(first.y, cell.y)};
            last = {std::max(last.x, cell.x), std::max(last.y, cell.y)};
        }
        for (int x = first.x; x <= last.x; ++x) {
            for (int y = first.y; y <= last.y; ++y) {
                // A cell that no edge crosses lies wholly inside or wholly outside, so testing one
                // corner settles it.
                const Vec2 corner = Vec2(static_cast<float>(x), static_cast<float>(y)) * cellSize_;
                if (MathUtils::pointInPolygon(corner, polygon)) covered.insert({x, y});
            }
        }
    }
    for (const auto& cell : covered) addToWorldCell(known, cell);
}

void Grid::remove(Object* object) {
    const auto it = objects_.find(object);
    if (it == objects_.end()) return;
    // Keeps the record alive after the map lets go of it.
    const AtomicRef<CellObject*> known = it->second;
    objects_.erase(it);
    for (Cell* cell : std::exchange(known->cells, {})) std::erase(cell->objects, known.get());
    // Comes after the unlinking, so an object that adds itself again from this call gets a fresh
    // record. The old count needs no reset, as it goes with the old record.
    known->setActive(false);
}

void Grid::setCellActive(int x, int y, bool active) {
    const IntPoint index = IntPoint(x, y) + offset_;
    Cell* cell = getCell(index.x, index.y);
    if (!cell) return;
    const int delta = active ? 1 : -1;
    // Changed before anyone is told: an object added during the calls below takes the new count
    // from Cell::add() and, being absent from the copied list, is not counted again.
    cell->activeCount += delta;
    // An object that is switched on or off may remove others.
    const std::vector<AtomicRef<CellObject*>> present(cell->objects.begin(), cell->objects.end());
    for (const auto& object : present) {
        // Skips those that an earlier call in this loop has removed.
        if (cell->holds(object)) object->addActiveReferenceCount(delta);
    }
}

void Grid::getCells(Object* object, std::vector<IntPoint>& out) {
    // Gives world cells, without the offset. An unknown object gets a record here and yields no
    // cells.
    for (const Cell* cell : getOrCreateCellObject(object)->cells) out.push_back(cell->index - offset_);
}

void Grid::getCellObjects(int x, int y, std::vector<Object*>& out) const {
    const IntPoint index = IntPoint(x, y) + offset_;
    const Cell* cell = getCell(index.x, index.y);
    if (!cell) return;
    // Appends to whatever the list already holds.
    for (const CellObject* object : cell->objects) out.push_back(object->object);
}

void Grid::getCellsForLine(const Vec2& from, const Vec2& to, std::vector<IntPoint>& out) const {
    // Division makes each cell a unit square. The results are world cells and may lie outside the
    // grid.
    MathUtils::raytrace(from / cellSize_, to / cellSize_, out);
}

}  // namespace muvex::grid::active
