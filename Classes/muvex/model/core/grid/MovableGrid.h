#pragma once

#include "engine/math/Size.h"
#include "engine/math/Vec2.h"
#include "muvex/model/core/vars/AtomicRef.h"
#include "muvex/model/core/vars/IntPoint.h"
#include "muvex/model/core/vars/IntSize.h"

#include <vector>

namespace muvex::grid::movable {

// Told which world cells enter the window and which leave it.
class CellProvider {
public:
    virtual ~CellProvider() = default;
    virtual void leaseCell(int x, int y) = 0;
    virtual void unleaseCell(int x, int y) = 0;
};

class Cell : public engine::Ref {
public:
    explicit Cell(const IntPoint& position) : position(position) {}
    const IntPoint position;  // in world cells
};

// A window of cells that moves with a centre, usually the player. A world cell always has the same
// slot, so moving the window touches only the cells at its edges.
class Grid : public engine::Ref {
public:
    using Matrix = std::vector<std::vector<AtomicRef<Cell*>>>;  // [column][row]; a slot may be empty

    ~Grid() override;  // gives back every cell still leased

    virtual void init(CellProvider* provider, float cellSize, const engine::Size& visibleSize);
    virtual void setCenter(const engine::Vec2& centre);  // the first call leases the whole window
    virtual engine::Vec2 getCenter() { return centre_; }
    virtual std::vector<Cell*> getAllCells();
    float getCellSize() const { return cellSize_; }

    IntPoint snap(const engine::Vec2& point) const;  // the world cell of a point
    IntPoint convertFromWorldToMatrix(const IntPoint& worldCell) const;
    Cell* getCellBasedOnWorldCoord(int x, int y) const;
    void setCellBasedOnWorldCoord(int x, int y, Cell* cell);
    Cell* getCell(int column, int row) const;  // null outside the matrix
    void setCell(int column, int row, Cell* cell);

    void addCell(const IntPoint& worldCell);
    void removeCellsOutOfRange();
    void removeAllCells();

    static Matrix generateGrid(const IntSize& size);  // of empty slots
    // A new matrix with the cells of the old one, shifted by the offset. The old one is released.
    static Matrix resizeGrid(Matrix& matrix, const IntSize& size, const IntPoint& offset);
    // The target should be at least as large; cells that are shifted beyond it are left out.
    static void copyGridContent(const Matrix& source, Matrix& target, const IntPoint& offset);
    static void releaseGrid(Matrix& matrix) { matrix.clear(); }

private:
    void makeRoom();
    template <typename Leaves>
    void removeCells(Leaves leaves);

    CellProvider* provider_ = nullptr;
    Matrix matrix_;  // the slot is the world cell modulo the size
    bool initialised_ = false;
    engine::Vec2 centre_;
    engine::Size visibleSize_;
    float cellSize_ = 0;
    IntPoint min_;  // the window's world cells, both ends included
    IntPoint max_;
};

}  // namespace muvex::grid::movable
