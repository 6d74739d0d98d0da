#include "muvex/model/core/grid/MovableGrid.h"

#include <algorithm>
#include <cmath>

namespace muvex::grid::movable {

using engine::Size;
using engine::Vec2;

namespace {

int wrapped(int value, int size) { return size > 0 ? (value % size + size) % size : -1; }

}  // namespace

Grid::~Grid() { removeAllCells(); }

void Grid::init(CellProvider* provider, float cellSize, const Size& visibleSize) {
    provider_ = provider;
    cellSize_ = cellSize;
    visibleSize_ = visibleSize;
}

void Grid::setCenter(const Vec2& centre) {
    centre_ = centre;
    const Vec2 half = Vec2(visibleSize_) / 2;
    const IntPoint min = snap(centre - half), max = snap(centre + half);
    if (initialised_ && min == min_ && max == max_) return;
    initialised_ = true;
    min_ = min;
    max_ = max;

    removeCellsOutOfRange();
    makeRoom();
    for (int x = min.x; x <= max.x; ++x) {
        for (int y = min.y; y <= max.y; ++y) {
            if (!getCellBasedOnWorldCoord(x, y)) addCell({x, y});
        }
    }
}

// With a spare column and row: the window covers one more when its centre lies askew.
void Grid::makeRoom() {
    const IntPoint span = max_ - min_;
    if (span.x < size_.width && span.y < size_.height) return;
    const auto cells = std::exchange(matrix_, {});
    size_ = {std::max(span.x + 2, size_.width), std::max(span.y + 2, size_.height)};
    matrix_.resize(static_cast<size_t>(size_.width) * static_cast<size_t>(size_.height));
    for (const auto& cell : cells) {
        if (cell) setCellBasedOnWorldCoord(cell->position.x, cell->position.y, cell);
    }
}

std::vector<Cell*> Grid::getAllCells() {
    std::vector<Cell*> cells;
    std::copy_if(matrix_.begin(), matrix_.end(), std::back_inserter(cells),
                 [](const auto& cell) { return cell.get(); });
    return cells;
}

IntPoint Grid::snap(const Vec2& point) const {
    return {static_cast<int>(std::floor(point.x / cellSize_)), static_cast<int>(std::floor(point.y / cellSize_))};
}

IntPoint Grid::convertFromWorldToMatrix(const IntPoint& worldCell) const {
    return {wrapped(worldCell.x, size_.width), wrapped(worldCell.y, size_.height)};
}

Cell* Grid::getCellBasedOnWorldCoord(int x, int y) const {
    const IntPoint slot = convertFromWorldToMatrix({x, y});
    return getCell(slot.x, slot.y);
}

void Grid::setCellBasedOnWorldCoord(int x, int y, Cell* cell) {
    const IntPoint slot = convertFromWorldToMatrix({x, y});
    setCell(slot.x, slot.y, cell);
}

bool Grid::isInMatrix(int column, int row) const {
    return column >= 0 && column < size_.width && row >= 0 && row < size_.height;
}

Cell* Grid::getCell(int column, int row) const {
    return isInMatrix(column, row) ? matrix_[static_cast<size_t>(column * size_.height + row)].get() : nullptr;
}

void Grid::setCell(int column, int row, Cell* cell) {
    if (isInMatrix(column, row)) matrix_[static_cast<size_t>(column * size_.height + row)] = cell;
}

void Grid::addCell(const IntPoint& worldCell) {
    provider_->leaseCell(worldCell.x, worldCell.y);
    setCellBasedOnWorldCoord(worldCell.x, worldCell.y, autoreleased(new Cell(worldCell)));
}

void Grid::removeCellsOutOfRange() {
    removeCells([this](const IntPoint& cell) {
        return cell.x < min_.x || cell.x > max_.x || cell.y < min_.y || cell.y > max_.y;
    });
}

void Grid::removeAllCells() {
    removeCells([](const IntPoint&) { return true; });
}

template <typename Leaves>
void Grid::removeCells(Leaves leaves) {
    for (auto& slot : matrix_) {
        if (!slot || !leaves(slot->position)) continue;
        const AtomicRef<Cell*> cell = std::exchange(slot, nullptr);
        provider_->unleaseCell(cell->position.x, cell->position.y);
    }
}

}  // namespace muvex::grid::movable
