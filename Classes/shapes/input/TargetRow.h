#pragma once

#include "engine/base/Random.h"
#include "shapes/input/DraggableShapeNode.h"
#include "shapes/view/BoardLayer.h"

namespace shapes {

// The targets on offer, in a row of slots below the board. A generated target is the form of two shapes that share
// an edge. It is the drag input's half that needs no finger.
class TargetRow {
public:
    using Targets = engine::RefVector<DraggableShapeNode>;

    const Targets& getTargetShapes() const { return targetShapes_; }  // in the order in which they came

    void setTargetShapeCount(int count) { targetShapeCount_ = count; }
    // No two generated targets are then made from the same shape.
    void setRequireGeneratedBlocksToShareBoard(bool require) { requireGeneratedBlocksToShareBoard_ = require; }

    void addTargetShapes();  // into the free slots; one stays free when three tries find nothing new
    // Both are null when no slot is free. Slot -1 is the first free one.
    DraggableShapeNode* addTargetShape(const view::Shapes& shapes);
    DraggableShapeNode* addDraggableShape(view::Shape* pattern, int slotIndex);
    void removeTargetShape(DraggableShapeNode* target);
    void removeTargetShapes();
    void removeTargetShapesThatAreInvalid();
    void refreshPositionOfDraggableShapes();

    bool isValid(const DraggableShapeNode* target) const { return !findPair(target).empty(); }
    view::Shapes findPair(const DraggableShapeNode* target) const;  // two neighbours of its form, or none
    view::Shapes getAdjescentShapes(const view::Shape* shape) const;
    view::Shapes getUnusedShapes(const view::Shapes& shapes) const;
    bool isShapeUsedByDraggableShape(const view::Shape* shape) const;
    static bool compareShapes(const view::Shape* a, const view::Shape* b) { return a->points == b->points; }
    // Whether a point of the layer lies within 100 units of one of its blocks.
    static bool hitTestDraggableNode(const DraggableShapeNode* target, const engine::Vec2& point);

    engine::ColorRgb getColorOverBoard() const;  // a lighter shade of the board's
    engine::ColorRgb getColorOverTable() const;  // the same, unless that is nearly the colour of the table

    // The board as the targets see it. Points are the layer's; off the board there is neither cell nor shape.
    float getCellSize() const { return layer_->getCellSize(); }
    muvex::IntPoint convertToGrid(const engine::Vec2& point) const { return layer_->convertWorldToGrid(point); }
    view::GridCell* getCellAt(const muvex::IntPoint& cell) const { return layer_->getCell(cell.x, cell.y); }
    view::Shape* getShapeAt(const muvex::IntPoint& cell) const { return layer_->getShapeAt(cell); }

protected:
    TargetRow(BoardLayer* layer, engine::RandomEngine& random) : layer_(layer), random_(random) {}

    // In the layer's space.
    static engine::Vec2 getBlockSize(const DraggableShapeNode* target);
    static engine::Vec2 getBlockCenter(const DraggableShapeNode* target, const muvex::IntPoint& point);

    BoardLayer* layer_;  // null once the board has gone

private:
    bool isSlotFree(int slotIndex) const;
    view::Shapes drawPair(const view::Shapes& candidates);

    engine::RandomEngine& random_;
    Targets targetShapes_;
    int targetShapeCount_ = 3;
    bool requireGeneratedBlocksToShareBoard_ = false;
};

}  // namespace shapes
