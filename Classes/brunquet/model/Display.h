#pragma once

#include "engine/math/Vec2.h"

#include <functional>
#include <vector>

namespace brunquet::model {

class Cell;
class Shape;
class Wire;
class WireLink;
class WireObstacle;

// All that the model tells of: whoever shows the board hears here what comes, goes and changes.
class Display {
public:
    virtual ~Display() = default;

    // The size is that of the board which the screen's width shows. The function, if any, hears where on it a finger
    // lands.
    virtual void initCamera(const engine::Size&, const std::function<void(const engine::Vec2&)>&) {}

    virtual void addCellToView(Cell*) {}
    virtual void removeCellFromView(Cell*) {}
    virtual void setCellHighlighted(Cell*, bool) {}

    virtual void addShapeToView(Shape*) {}
    virtual void removeShapeFromView(Shape*) {}
    // The new cells count from the shape's lower left corner as it was before.
    virtual void updateShapePointsOnView(Shape*, const std::vector<engine::Vec2>&) {}

    virtual void shapeIsBumped(Shape*) {}  // from below, where the bird can't take it; in each step

    virtual void addWireToView(Wire*) {}
    virtual void removeWireFromView(Wire*) {}
    virtual void addWireLinkToView(WireLink*) {}
    virtual void removeWireLinkFromView(WireLink*) {}
    virtual void addWireObstacleToView(WireObstacle*) {}
    virtual void removeWireObstacleFromView(WireObstacle*) {}
    virtual void wireIsCut(WireLink*) {}
    virtual void wireObstacleBursts(WireObstacle*) {}  // and is removed
};

}  // namespace brunquet::model
