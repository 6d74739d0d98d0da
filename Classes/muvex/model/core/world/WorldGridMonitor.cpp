/*
 * Moves a rectangular window of active cells over a WorldGrid and turns cells going on and off
 * into calls for single objects. Each object has a count of the active cells it lies in: the first
 * one triggers activateWorldGridObject(), the loss of the last one deactivateWorldGridObject().
 * The window moves by a single row or column, or by comparing the cells of the old and new window.
 * The grid must be set before anything else is called, and an object's own movement takes effect
 * only through updateGridState().
 */
#include "muvex/model/core/world/WorldGridMonitor.h"

#include "muvex/utils/Assertion.h"
#include "muvex/utils/VisibleRect.h"

#include <algorithm>
#include <cmath>

namespace muvex {

using engine::Rect;
using engine::Size;
using engine::Vec2;

namespace {

// The objects of a cell, one after the other. A visit may take objects out of the cell; those are left out.
template <class Visit>
void forEachObject(const WorldGridCell& cell, Visit visit) {
    // A copy, since a visit that changes the cell would invalidate a loop over its own list.
    // Objects that a visit adds are not visited.
    const auto objects = cell.getContainedObjects();
    for (auto* object : objects) {
        const auto& present = cell.getContainedObjects();
        if (std::find(present.begin(), present.end(), object) != present.end()) visit(object);
    }
}

}  // namespace

void WorldGridMonitor::setWorldGrid(WorldGrid* grid) {
    Assertion::make(!grid_);
    grid_ = grid;
}

void WorldGridMonitor::setVisibilitySize(const Size& size) {
    const float cellSize = grid_->getCellSize();
    // Half the size in cells, rounded up: 480 units with cells of 50 give ceil(4.8) = 5.
    changeWindow(centre_, Size(std::ceil(size.width / cellSize / 2), std::ceil(size.height / cellSize / 2)));
}

// The extra 1 is the centre cell itself: centre 10 and half 5 give 11 columns, 5 to 15.
Rect WorldGridMonitor::window() const { return {centre_ - Vec2(half_), half_ * 2 + Size(1, 1)}; }

bool WorldGridMonitor::isShouldBeActive(int column, int row) {
    // Both ends count, so that this agrees with the cells of window().
    return std::abs(static_cast<float>(column) - centre_.x) <= half_.width &&
           std::abs(static_cast<float>(row) - centre_.y) <= half_.height;
}

void WorldGridMonitor::updateWorldCenter(const Vec2& worldPoint) {
    const Vec2 centre = grid_->convertToGridCoords(worldPoint);
    const Vec2 step = centre - centre_;
    // With centre_ in whole cells, a diagonal step already adds up to 2 and takes the full
    // comparison. What passes this line is at most one cell along one axis.
    if (std::abs(step.x) + std::abs(step.y) > 1) return changeWindow(centre, half_);
    if (step.x != 0) moveGridCenterHorizontally(step.x > 0);
    if (step.y != 0) moveGridCenterVertically(step.y > 0);
}

void WorldGridMonitor::changeWindow(const Vec2& centre, const Size& half) {
    // Has to be taken before centre_ and half_ change, as window() is computed from them.
    const Rect before = window();
    centre_ = centre;
    half_ = half;
    std::set<IntPoint> removed, added;
    std::vector<IntPoint> cells;
    WorldGrid::getGridDifference(removed, added, cells, before, window());
    for (const auto& cell : removed) deactivateWorldObjectsFromCell(grid_->getCell(cell.x, cell.y));
    for (const auto& cell : added) activateWorldObjectsFromCell(grid_->getCell(cell.x, cell.y));
}

void WorldGridMonitor::refreshGrid(const Vec2& centre) {
    // Unlike changeWindow(), this switches the whole old window off first, so objects that stay in
    // view also go off and on again.
    for (const auto& cell : WorldGrid::getCells(window()))
        deactivateWorldObjectsFromCell(grid_->getCell(cell.x, cell.y));
    centre_ = centre;
    for (const auto& cell : WorldGrid::getCells(window())) activateWorldObjectsFromCell(grid_->getCell(cell.x, cell.y));
}

// In each row the new cell is switched on before the old one goes off, so that an object in both stays on throughout.
void WorldGridMonitor::moveGridCenterHorizontally(bool right) {
    const float step = right ? 1 : -1;
    // With centre 10 and half 5, a move to the right switches column 16 on and column 5 off, which
    // turns 5 to 15 into 6 to 16.
    const auto enters = static_cast<int>(centre_.x + step * (half_.width + 1));
    const auto leaves = static_cast<int>(centre_.x - step * half_.width);
    for (auto row = static_cast<int>(centre_.y - half_.height); row <= static_cast<int>(centre_.y + half_.height);
         ++row) {
        activateWorldObjectsFromCell(grid_->getCell(enters, row));
        deactivateWorldObjectsFromCell(grid_->getCell(leaves, row));
    }
    centre_.x += step;
}

void WorldGridMonitor::moveGridCenterVertically(bool up) {
    const float step = up ? 1 : -1;
    // Moving down from centre 4 with half 3 switches row 0 on and row 7 off.
    const auto enters = static_cast<int>(centre_.y + step * (half_.height + 1));
    const auto leaves = static_cast<int>(centre_.y - step * half_.height);
    for (auto column = static_cast<int>(centre_.x - half_.width); column <= static_cast<int>(centre_.x + half_.width);
         ++column) {
        activateWorldObjectsFromCell(grid_->getCell(column, enters));
        deactivateWorldObjectsFromCell(grid_->getCell(column, leaves));
    }
    centre_.y += step;
}

void WorldGridMonitor::activateWorldObjectsFromCell(WorldGridCell* cell) {
    // Null stands for a cell that holds nothing yet. Activating a cell twice would count its
    // objects twice, and they would stay on after the window has left.
    if (!cell || !Assertion::make(!cell->isActive())) return;
    // Set before the visits: an object added to this cell by a callback then finds it active and
    // is counted by enterCell(), while the copied list does not contain it.
    cell->setActive(true);
    forEachObject(*cell, [this](WorldGridObject* object) { activateObject(object); });
}

void WorldGridMonitor::deactivateWorldObjectsFromCell(WorldGridCell* cell) {
    if (!cell || !Assertion::make(cell->isActive())) return;
    cell->setActive(false);
    forEachObject(*cell, [this](WorldGridObject* object) { deactivateObject(object); });
}

void WorldGridMonitor::activateObject(WorldGridObject* object) {
    // An object across three active cells reaches a count of 3 but is switched on once.
    if (++activeCells_[object] == 1) activateWorldGridObject(object);
}

void WorldGridMonitor::deactivateObject(WorldGridObject* object) {
    const auto it = activeCells_.find(object);
    if (it == activeCells_.end() || --it->second > 0) return;
    // Erased before the callback, so the object already counts as inactive while it runs, and no
    // count of 0 stays behind.
    activeCells_.erase(it);
    deactivateWorldGridObject(object);
}

// The object has just been put into the cell. A cell that had nothing in it has not been switched on yet.
void WorldGridMonitor::enterCell(WorldGridObject* object, WorldGridCell* cell) {
    if (cell->isActive()) {
        activateObject(object);
    } else if (isShouldBeActive(cell->column, cell->row)) {
        // Switches on the whole cell, which includes the object just added; calling
        // activateObject() as well would count it twice.
        activateWorldObjectsFromCell(cell);
    }
}

bool WorldGridMonitor::addWorldGridObject(WorldGridObject* object) {
    grid_->registerWorldObject(object);
    for (const auto& place : WorldGrid::getCells(object->gridRect)) {
        if (auto* cell = grid_->getCell(place.x, place.y)) enterCell(object, cell);
    }
    return isActive(object);
}

bool WorldGridMonitor::removeWorldGridObject(WorldGridObject* object) {
    // Drops the whole count at once instead of cell by cell, so there is a single callback, made
    // while the object is still filed in the grid.
    const bool wasActive = activeCells_.erase(object) > 0;
    if (wasActive) deactivateWorldGridObject(object);
    grid_->unregisterWorldObject(object);
    return wasActive;
}

bool WorldGridMonitor::updateGridState(WorldGridObject* object) {
    const Rect rect = grid_->convertToGridCoords(object->getWorldCoordinates());
    // Grid rectangles hold whole cells, so movement that stays within the same cells ends here.
    if (rect == object->gridRect) return true;
    std::set<IntPoint> removed, added;
    std::vector<IntPoint> cells;
    WorldGrid::getGridDifference(removed, added, cells, object->gridRect, rect);
    object->gridRect = rect;
    // New cells first: an object that goes on within the window must not be off for a moment, and lose its body.
    for (const auto& place : added) {
        auto* cell = grid_->getOrCreateCell(place.x, place.y);
        if (!cell) continue;
        cell->addWorldObject(object);
        enterCell(object, cell);
    }
    for (const auto& place : removed) {
        auto* cell = grid_->getCell(place.x, place.y);
        if (!cell) continue;
        cell->removeWorldObject(object);
        // Moving from columns 3 and 4 to 4 and 5, all active, takes the count from 2 to 3 and back
        // to 2, with no callback.
        if (cell->isActive()) deactivateObject(object);
    }
    return isActive(object);
}

Size WorldGridCenterMonitor::getWorldGridSize() { return VisibleRect::getVisibleRect().size; }

}  // namespace muvex
