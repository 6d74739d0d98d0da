#pragma once

#include "shapes/view/Shape.h"
#include "shapes/view/ShapeNode.h"

namespace shapes {

// A target: a form that the player has to find on the board. The node itself is its slot, where a shadow stays behind.
class DraggableShapeNode : public engine::Node {
public:
    static DraggableShapeNode* create(view::Shape* shape, const BlockStyle& style, const engine::ColorRgb& color);

    void fitInto(float side);  // and puts the drawn target into the slot

    engine::RefPtr<view::Shape> shape;    // its points are normalised and sorted
    engine::RefPtr<ShapeNode> shapeNode;  // what is dragged: a child of the board's layer, not of the slot
    engine::RefPtr<ShapeNode> shadowNode;
    view::Shapes sourceShapes;   // the pair that it was made from; none for one that a level has asked for
    view::Shapes coveredShapes;  // what it was dropped on
    bool raiseOnPickUp = true;   // false while it lies on the board
    bool placed = false;
    bool matching = false;  // while it is dragged
    float restScale = 1;    // of the drawn target in the slot
    int slotIndex = 0;
};

}  // namespace shapes
