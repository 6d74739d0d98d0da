/*
 * Translates rectangles in world units into square cells and keeps, for each cell, a list of the
 * objects that cover it. Measuring fixes the origin min_; init() then sets the extent and files
 * the objects registered so far, and later registrations are filed at once. Cells sit in a sparse
 * map and are made when first needed. The gridRect of an object records where it was filed, and
 * removal relies on it.
 */
#include "muvex/model/core/world/WorldGrid.h"

#include "muvex/model/core/world/WorldGridMonitor.h"
#include "muvex/utils/Assertion.h"
#include "muvex/utils/RenderUtils.h"

#include <algorithm>
#include <cmath>

namespace muvex {

using engine::Rect;
using engine::Size;
using engine::Vec2;

void WorldGridCell::removeWorldObject(WorldGridObject* object) {
    const auto it = std::find(objects_.begin(), objects_.end(), object);
    if (it != objects_.end()) objects_.erase(it);
}

Size WorldGrid::calculateSizeFromWorldObjects() {
    Rect bounds = objects_.empty() ? Rect() : objects_.front()->getWorldCoordinates();
    for (auto* object : objects_) RenderUtils::mergeBox(bounds, object->getWorldCoordinates());
    // The conversion subtracts min_, so it has to be zero while the new origin is measured. With
    // cells of 10, bounds from -25 to 12 run from cell -3 up to 2, which gives origin -3 and width
    // 5.
    min_ = {};
    const Rect cells = convertToGridCoords(bounds);
    min_ = {static_cast<int>(cells.origin.x), static_cast<int>(cells.origin.y)};
    return cells.size;
}

void WorldGrid::init(const Size& size) {
    Assertion::make(!initialised_);
    initialised_ = true;
    columns_ = static_cast<int>(size.width);
    rows_ = static_cast<int>(size.height);
    generateGrid();
    // Comes last: addToGrid() returns early without initialised_, inRange() needs the size, and
    // generateGrid() would drop cells already filled.
    for (auto* object : objects_) addToGrid(object);
}

void WorldGrid::resetFields() {
    cellSize_ = 0;
    initialised_ = false;
    columns_ = rows_ = 0;
    cells_.clear();
}

void WorldGrid::registerWorldObject(WorldGridObject* object) {
    objects_.push_back(object);
    addToGrid(object);
}

void WorldGrid::unregisterWorldObject(WorldGridObject* object) {
    removeFromGrid(object);
    const auto it = std::find(objects_.begin(), objects_.end(), object);
    if (it != objects_.end()) objects_.erase(it);
}

void WorldGrid::registerMonitor(WorldGridMonitor* monitor) { monitor->setWorldGrid(this); }

void WorldGrid::addToGrid(WorldGridObject* object) {
    if (!initialised_) return;
    // Remembered so that removeFromGrid() looks in the cells where the object was filed, even if
    // it has moved since.
    object->gridRect = convertToGridCoords(object->getWorldCoordinates());
    for (const auto& place : getCells(object->gridRect)) {
        // Cells outside the grid come back null, so an object that hangs over the edge is filed
        // only under its inside cells.
        if (auto* cell = getOrCreateCell(place.x, place.y)) cell->addWorldObject(object);
    }
}

void WorldGrid::removeFromGrid(WorldGridObject* object) {
    if (!initialised_) return;
    for (const auto& place : getCells(object->gridRect)) {
        if (auto* cell = getCell(place.x, place.y)) cell->removeWorldObject(object);
    }
}

bool WorldGrid::inRange(int column, int row) const {
    return column >= 0 && column < columns_ && row >= 0 && row < rows_;
}

WorldGridCell* WorldGrid::getCell(int column, int row) const {
    // Uses find() because operator[] would insert an empty entry for each cell that is merely
    // looked up.
    const auto it = cells_.find({column, row});
    return it == cells_.end() ? nullptr : it->second.get();
}

WorldGridCell* WorldGrid::getOrCreateCell(int column, int row) {
    if (!inRange(column, row)) return nullptr;
    auto& cell = cells_[{column, row}];
    if (!cell) cell = std::make_unique<WorldGridCell>(column, row);
    return cell.get();
}

Vec2 WorldGrid::convertToGridCoords(const Vec2& point) const {
    // Floors before shifting, so points left of zero land in the right cell: with cells of 32 and
    // min_.x at -1, x = -10 is in cell -1, which becomes column 0.
    return {std::floor(point.x / cellSize_) - static_cast<float>(min_.x),
            std::floor(point.y / cellSize_) - static_cast<float>(min_.y)};
}

Rect WorldGrid::convertToGridCoords(const Rect& rect) const {
    const Vec2 low(std::floor(rect.getMinX() / cellSize_), std::floor(rect.getMinY() / cellSize_));
    // Rounds the far end up, so partly covered cells count: with cells of 32, 10 to 70 gives 0 to
    // 3, columns 0, 1 and 2. A rectangle without width that lies exactly on a cell border covers
    // none.
    const Vec2 high(std::ceil(rect.getMaxX() / cellSize_), std::ceil(rect.getMaxY() / cellSize_));
    return {low - Vec2(static_cast<float>(min_.x), static_cast<float>(min_.y)), Size(high - low)};
}

int WorldGrid::getCoveredCellCount(WorldGridObject* object) const {
    // Searches every existing cell, so the cost grows with the whole grid. It counts where the
    // object is filed, not where it is now.
    return static_cast<int>(std::count_if(cells_.begin(), cells_.end(), [object](const auto& cell) {
        const auto& objects = cell.second->getContainedObjects();
        return std::find(objects.begin(), objects.end(), object) != objects.end();
    }));
}

std::vector<IntPoint> WorldGrid::getCells(const Rect& rect) {
    const int left = static_cast<int>(rect.origin.x), bottom = static_cast<int>(rect.origin.y);
    const int width = static_cast<int>(rect.size.width), height = static_cast<int>(rect.size.height);
    std::vector<IntPoint> cells;
    // Columns outside and rows inside give the same order as comparing IntPoints, which
    // getGridDifference() depends on.
    for (int i = 0; i < width; ++i) {
        for (int j = 0; j < height; ++j) cells.emplace_back(left + i, bottom + j);
    }
    return cells;
}

void WorldGrid::getGridDifference(std::set<IntPoint>& removed, std::set<IntPoint>& added, std::vector<IntPoint>& cells,
                                  const Rect& from, const Rect& to) {
    const auto before = getCells(from);
    cells = getCells(to);
    // set_difference needs both lists sorted; getCells() delivers them that way.
    std::set_difference(before.begin(), before.end(), cells.begin(), cells.end(),
                        std::inserter(removed, removed.end()));
    std::set_difference(cells.begin(), cells.end(), before.begin(), before.end(), std::inserter(added, added.end()));
}

}  // namespace muvex
