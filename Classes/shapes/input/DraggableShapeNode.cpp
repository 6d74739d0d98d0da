/*
 * Draws one form twice, as the piece to drag and as the shadow that is a child of the slot.
 * create() leaves the piece without a parent, so the caller has to add it to the layer.
 */
#include "shapes/input/DraggableShapeNode.h"

#include "muvex/utils/render/nodehelper.h"

namespace shapes {

using muvex::nodehelper;

DraggableShapeNode* DraggableShapeNode::create(view::Shape* shape, const BlockStyle& style,
                                               const engine::ColorRgb& color) {
    auto* target = engine::autoreleased(new DraggableShapeNode);
    target->setContentSize({60, 60});
    target->shape = shape;
    target->shapeNode = ShapeNode::create(shape->points, style);
    target->shadowNode = ShapeNode::create(shape->points, style);
    nodehelper::set(target->shapeNode)->color(color);
    nodehelper::set(target->shadowNode)->color(0x333333)->opacity(0.85f)->add(target);
    return target;
}

void DraggableShapeNode::fitInto(float side) {
    // The piece takes over the slot's own position, as both lie in the same layer; so the slot has
    // to be placed before this call. restScale must be read after the scaling.
    nodehelper::set(shapeNode)->stwh_min(side, side, false)->pos(getPosition());
    nodehelper::set(shadowNode)->stwh_min(side, side, false);
    restScale = shapeNode->getScale();
}

}  // namespace shapes
