/*
 * Keeps a rectangle of world cells leased around a moving centre. Each new centre becomes an
 * inclusive range of cells; those outside it are given back, the matrix grows if it must, and what
 * is missing is leased. A cell's slot is its world coordinate modulo the matrix size, so cells
 * that stay in range are left alone. The cell size and provider must be set before the first
 * centre.
 */
#include "muvex/model/core/grid/MovableGrid.h"

#include "muvex/utils/Assertion.h"

#include <algorithm>
#include <cmath>
#include <ranges>

namespace muvex::grid::movable {

using engine::Size;
using engine::Vec2;

namespace {

// A C++ remainder takes the sign of the dividend, hence the second step: −1 in size 5 gives −1,
// then 4. Size 0 gives −1, which hasSlot rejects.
int wrapped(int value, int size) { return size > 0 ? (value % size + size) % size : -1; }

IntSize sizeOf(const Grid::Matrix& matrix) {
    return {static_cast<int>(matrix.size()), matrix.empty() ? 0 : static_cast<int>(matrix[0].size())};
}

bool hasSlot(const Grid::Matrix& matrix, int column, int row) {
    const IntSize size = sizeOf(matrix);
    return column >= 0 && column < size.width && row >= 0 && row < size.height;
}

}  // namespace

// Calls the provider for cells still leased, so it must outlive them: provider_ is a plain
// pointer.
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

    // Leaving cells go first because arriving ones may need their slots. With 5 columns, moving
    // from 0..4 to 1..5 puts cell 5 in slot 0; were cell 0 still there, the lookup below would
    // find it and skip the lease.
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
    // Both ends count, so 0 to 3 is a span of 3 and needs 4 columns; a span below the size keeps
    // window cells from sharing a slot.
    const IntPoint span = max_ - min_;
    const IntSize size = sizeOf(matrix_);
    if (span.x < size.width && span.y < size.height) return;

    // In a larger matrix a world cell has another slot, so a plain copy won't do.
    const Matrix old =
        std::exchange(matrix_, generateGrid({std::max(span.x + 2, size.width), std::max(span.y + 2, size.height)}));
    for (const auto& cell : std::views::join(old)) {
        // World cell 6 moves from slot 1 to slot 6 when 5 columns become 7.
        if (cell) setCellBasedOnWorldCoord(cell->position.x, cell->position.y, cell);
    }
}

Grid::Matrix Grid::generateGrid(const IntSize& size) {
    return Matrix(std::max(size.width, 0), Matrix::value_type(std::max(size.height, 0)));
}

Grid::Matrix Grid::resizeGrid(Matrix& matrix, const IntSize& size, const IntPoint& offset) {
    Matrix resized = generateGrid(size);
    copyGridContent(matrix, resized, offset);
    releaseGrid(matrix);
    return resized;
}

void Grid::copyGridContent(const Matrix& source, Matrix& target, const IntPoint& offset) {
    const IntSize size = sizeOf(source);
    Assertion::make(sizeOf(target).width >= size.width);
    Assertion::make(sizeOf(target).height >= size.height);
    for (int x = 0; x < size.width; ++x) {
        for (int y = 0; y < size.height; ++y) {
            const IntPoint slot = offset + IntPoint(x, y);
            if (source[x][y] && hasSlot(target, slot.x, slot.y)) target[slot.x][slot.y] = source[x][y];
        }
    }
}

std::vector<Cell*> Grid::getAllCells() {
    std::vector<Cell*> cells;
    for (const auto& cell : std::views::join(matrix_)) {
        if (cell) cells.push_back(cell);
    }
    return cells;
}

// Rounds down, not towards zero: with cell size 10, x = −3 is in cell −1, not 0.
IntPoint Grid::snap(const Vec2& point) const {
    return {static_cast<int>(std::floor(point.x / cellSize_)), static_cast<int>(std::floor(point.y / cellSize_))};
}

IntPoint Grid::convertFromWorldToMatrix(const IntPoint& worldCell) const {
    const IntSize size = sizeOf(matrix_);
    return {wrapped(worldCell.x, size.width), wrapped(worldCell.y, size.height)};
}

// Returns whatever occupies the slot: with 5 columns, x = 5 and x = 0 find the same cell.
Cell* Grid::getCellBasedOnWorldCoord(int x, int y) const {
    const IntPoint slot = convertFromWorldToMatrix({x, y});
    return getCell(slot.x, slot.y);
}

void Grid::setCellBasedOnWorldCoord(int x, int y, Cell* cell) {
    const IntPoint slot = convertFromWorldToMatrix({x, y});
    setCell(slot.x, slot.y, cell);
}

Cell* Grid::getCell(int column, int row) const {
    return hasSlot(matrix_, column, row) ? matrix_[column][row].get() : nullptr;
}

void Grid::setCell(int column, int row, Cell* cell) {
    if (hasSlot(matrix_, column, row)) matrix_[column][row] = cell;
}

// The slot should be empty, since an earlier cell there would be replaced without unleaseCell.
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
    for (auto& slot : std::views::join(matrix_)) {
        if (!slot || !leaves(slot->position)) continue;
        // Emptied before the provider is told, so a lookup during unleaseCell no longer finds the
        // cell; the local reference keeps its position readable.
        const AtomicRef<Cell*> cell = std::exchange(slot, nullptr);
        provider_->unleaseCell(cell->position.x, cell->position.y);
    }
}

}  // namespace muvex::grid::movable
