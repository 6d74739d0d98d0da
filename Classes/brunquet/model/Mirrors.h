#pragma once

#include "engine/math/Vec2.h"

#include <vector>

namespace brunquet::model {

class Cell;
class Shape;
class WireLink;
class WireObstacle;

// All that the model tells of: whoever shows the board hears here what comes, goes and changes.
class Mirrors {
public:
    virtual ~Mirrors() = default;

    virtual void initCamera(const engine::Size&) {}  // of the board that the screen's width shows

    virtual void addCellToView(Cell*) {}
    virtual void removeCellFromView(Cell*) {}
    virtual void setCellHighlighted(Cell*, bool) {}

    virtual void addShapeToView(Shape*) {}
    virtual void removeShapeFromView(Shape*) {}
    // The new cells count from the shape's lower left corner as it was before.
    virtual void updateShapePointsOnView(Shape*, const std::vector<engine::Vec2>&) {}

    virtual void addWireLinkToView(WireLink*) {}
    virtual void removeWireLinkFromView(WireLink*) {}
    virtual void addWireObstacleToView(WireObstacle*) {}
    virtual void removeWireObstacleFromView(WireObstacle*) {}
};

}  // namespace brunquet::model
