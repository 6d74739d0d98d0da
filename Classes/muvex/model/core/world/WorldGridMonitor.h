#pragma once

#include "muvex/model/core/vars/AtomicRef.h"
#include "muvex/model/core/world/WorldGrid.h"
#include "muvex/utils/collections/Map.h"

namespace muvex {

// Keeps a window of cells round a centre active and says when an object gets its first active cell
// and when it loses its last. Levels derive from it.
class WorldGridMonitor {
public:
    virtual ~WorldGridMonitor() = default;

    virtual void setWorldGrid(WorldGrid* grid);
    virtual void setVisibilitySize(const engine::Size& size);  // units
    virtual WorldGrid* getWorldGrid() { return grid_; }

    virtual bool removeWorldGridObject(WorldGridObject* object);  // true when it was active
    virtual bool addWorldGridObject(WorldGridObject* object);     // true when it is active
    // After the object moved. True when it is active, or when it is in the same cells as before.
    bool updateGridState(WorldGridObject* object);

    virtual void updateWorldCenter(const engine::Vec2& worldPoint);
    void refreshGrid(const engine::Vec2& centre);  // in cells
    void moveGridCenterHorizontally(bool right);
    void moveGridCenterVertically(bool up);

    virtual void activateWorldObjectsFromCell(WorldGridCell* cell);
    virtual void deactivateWorldObjectsFromCell(WorldGridCell* cell);
    void activateObject(WorldGridObject* object);
    void deactivateObject(WorldGridObject* object);

    virtual void deactivateWorldGridObject(WorldGridObject* object) = 0;
    virtual void activateWorldGridObject(WorldGridObject* object) = 0;
    virtual bool isShouldBeActive(int column, int row);

private:
    engine::Rect window() const;
    void changeWindow(const engine::Vec2& centre, const engine::Size& half);
    void enterCell(WorldGridObject* object, WorldGridCell* cell);
    bool isActive(WorldGridObject* object) const { return activeCells_.contains(object); }

    AtomicRef<WorldGrid*> grid_;
    engine::Vec2 centre_{-100, -100};         // in cells; at first far outside any level
    engine::Size half_;                       // in cells
    Map<WorldGridObject*, int> activeCells_;  // how many active cells the object lies in; never 0
};

// A monitor whose window is as large as the screen.
class WorldGridCenterMonitor : public WorldGridMonitor {
public:
    virtual engine::Size getWorldGridSize();
};

}  // namespace muvex
