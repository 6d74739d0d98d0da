#pragma once

#include "engine/math/Rect.h"
#include "muvex/model/core/vars/AtomicRef.h"
#include "muvex/model/core/vars/IntPoint.h"
#include "muvex/model/core/vars/IntSize.h"

#include <map>
#include <vector>

namespace muvex::grid::active {

// A game object that is only alive near the player.
class Object {
public:
    virtual ~Object() = default;
    virtual void setActive(bool active) = 0;

    static int objectIds;  // the next number for classes that number their objects
};

class Cell;

// What the grid knows about one object.
class CellObject : public engine::Ref {
public:
    explicit CellObject(Object* object) : object(object) {}

    void addActiveReferenceCount(int delta);
    void setActive(bool active);

    Object* const object;
    std::vector<Cell*> cells;      // that hold it
    int activeReferenceCount = 0;  // how many activations of its cells hold the object on
    bool active = false;
};

class Cell : public engine::Ref {
public:
    explicit Cell(const IntPoint& index) : index(index) {}

    void add(CellObject* object);  // once only
    bool holds(const CellObject* object) const;

    const IntPoint index;              // in the matrix
    std::vector<CellObject*> objects;  // in order of arrival, so that a run repeats exactly
    int activeCount = 0;
};

// Switches objects on while at least one of the square cells that they touch is active. World cell
// (i, j) covers x from i × cell size to (i + 1) × cell size, and y likewise.
class Grid : public engine::Ref {
public:
    using Matrix = std::vector<std::vector<AtomicRef<Cell*>>>;  // [column][row]

    static Grid* create(float cellSize, const engine::Rect& bounds);
    ~Grid() override;

    void add(Object* object, const engine::Rect& rect);
    void add(Object* object, const engine::Vec2& centre, float radius);
    void add(Object* object, const std::vector<engine::Vec2>& polygon);  // closed
    void remove(Object* object);

    // World cell coordinates. Activations add up: two need two deactivations.
    void setCellActive(int x, int y, bool active);

    // Matrix indices, which begin at 0 at the bounds' lower left corner.
    IntPoint convertToGrid(const engine::Vec2& point) const;
    IntSize convertToGrid(const engine::Size& size) const;
    engine::Vec2 convertFromGrid(const IntPoint& index) const;
    engine::Size convertFromGrid(const IntSize& size) const;
    Cell* getCell(int x, int y) const;  // null outside
    bool isWithinBounds(int x, int y) const;

    CellObject* getCellObject(Object* object) const;  // null when it was never added
    CellObject* getOrCreateCellObject(Object* object);
    // These append world cells or objects to `out`.
    void getCells(Object* object, std::vector<IntPoint>& out);
    void getCellObjects(int x, int y, std::vector<Object*>& out) const;
    void getCellsForLine(const engine::Vec2& from, const engine::Vec2& to, std::vector<IntPoint>& out) const;

    static Matrix generateGrid(const IntSize& size);  // of new cells
    static void releaseGrid(Matrix& matrix) { matrix.clear(); }

private:
    Grid(float cellSize, const engine::Rect& bounds);
    IntPoint toWorldCell(const engine::Vec2& point) const;
    void addToWorldCell(CellObject* object, const IntPoint& cell);

    float cellSize_;
    IntSize size_;
    IntPoint offset_;  // matrix index = world cell + offset
    Matrix cells_;
    std::map<Object*, AtomicRef<CellObject*>> objects_;
};

}  // namespace muvex::grid::active
