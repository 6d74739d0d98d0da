#pragma once

#include "brunquet/model/World.h"
#include "muvex/model/core/vars/BooleanMask.h"
#include "muvex/model/core/world/WorldGrid.h"

namespace brunquet::model {

// A square of the board: open, for the bird to fly through, or one of the blocks that surround the open ones.
class Cell : public muvex::WorldGridObject {
public:
    Cell(World& world, const muvex::IntPoint& position, bool open) : position(position), open(open), world_(world) {}

    int init() { return openNeighbours.createKey(); }  // a flag in the mask beside those of the neighbours

    void addToWorld() override { world_.display->addCellToView(this); }
    void removeFromWorld() override { world_.display->removeCellFromView(this); }
    engine::Rect getWorldCoordinates() override {
        return {CELL * float(position.x), CELL * float(position.y), CELL, CELL};
    }

    // For whoever walks over the board, who takes the marks away again.
    void mark() { marked_ = true; }
    void unmark() { marked_ = false; }
    bool isMarked() const { return marked_; }

    const muvex::IntPoint position;
    const bool open;
    muvex::Pivot9x9BooleanMask openNeighbours;

private:
    World& world_;
    bool marked_ = false;
};

}  // namespace brunquet::model
