#pragma once

#include "engine/base/Ref.h"
#include "engine/math/Rect.h"
#include "muvex/model/core/vars/IntPoint.h"

#include <map>
#include <memory>
#include <set>
#include <vector>

namespace muvex {

class WorldGridMonitor;

// An object of the level that only takes part in the game while it is near the player.
class WorldGridObject {
public:
    virtual ~WorldGridObject() = default;
    virtual void addToWorld() = 0;
    virtual void removeFromWorld() = 0;
    virtual engine::Rect getWorldCoordinates() = 0;  // units

    engine::Rect gridRect;  // the cells it covers; the grid keeps it up to date
};

class WorldGridCell {
public:
    WorldGridCell(int column, int row) : column(column), row(row) {}
    virtual ~WorldGridCell() = default;

    void addWorldObject(WorldGridObject* object) { objects_.push_back(object); }
    void removeWorldObject(WorldGridObject* object);  // the first occurrence
    const std::vector<WorldGridObject*>& getContainedObjects() const { return objects_; }
    void setActive(bool active) { active_ = active; }
    bool isActive() const { return active_; }

    const int column;
    const int row;

private:
    std::vector<WorldGridObject*> objects_;
    bool active_ = false;
};

// Sorts a level's objects into square cells. Register the objects, let the grid measure them with
// calculateSizeFromWorldObjects(), init() it with that size, then register a monitor.
//
// An object covers the cells from floor(min ÷ cell size) up to but without ceil(max ÷ cell size),
// counted from the level's lower left corner.
class WorldGrid : public engine::Ref {
public:
    explicit WorldGrid(float cellSize) : cellSize_(cellSize) {}

    virtual engine::Size calculateSizeFromWorldObjects();  // in cells; also fixes the grid's origin
    virtual void init(const engine::Size& size);           // in cells
    virtual void resetFields();
    void generateGrid() { cells_.clear(); }  // every slot empty; the size and the list of objects stay

    void registerWorldObject(WorldGridObject* object);
    void unregisterWorldObject(WorldGridObject* object);
    void registerMonitor(WorldGridMonitor* monitor);

    // Before init() these do nothing.
    void addToGrid(WorldGridObject* object);
    void removeFromGrid(WorldGridObject* object);

    WorldGridCell* getCell(int column, int row) const;    // null when it is empty so far, or outside
    WorldGridCell* getOrCreateCell(int column, int row);  // null outside
    bool inRange(int column, int row) const;

    engine::Vec2 convertToGridCoords(const engine::Vec2& point) const;
    engine::Rect convertToGridCoords(const engine::Rect& rect) const;
    float getCellSize() const { return cellSize_; }
    int getCoveredCellCount(WorldGridObject* object) const;

    static std::vector<IntPoint> getCells(const engine::Rect& rect);  // in order of columns, then rows
    // Cells that `from` has and `to` lacks, and the other way round; `cells` gets all of `to`.
    static void getGridDifference(std::set<IntPoint>& removed, std::set<IntPoint>& added, std::vector<IntPoint>& cells,
                                  const engine::Rect& from, const engine::Rect& to);

private:
    int columns_ = 0;
    int rows_ = 0;
    IntPoint min_;  // the origin, in cells
    float cellSize_;
    bool initialised_ = false;
    std::map<IntPoint, std::unique_ptr<WorldGridCell>> cells_;  // made on first use
    std::vector<WorldGridObject*> objects_;
};

}  // namespace muvex
