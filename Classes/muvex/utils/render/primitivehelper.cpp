/*
 * Draws into whichever node was selected last, through one shared instance. The colours belong to
 * that instance and not to the node, so they carry over to the next node and to other callers; set
 * them before drawing. Solid shapes take the fill colour, lines and outlines the border colour.
 * Without a node the drawing members assert and draw nothing.
 */
#include "muvex/utils/render/primitivehelper.h"

#include "muvex/utils/render/colorhelper.h"
#include "muvex/view/DrawNode.h"

namespace muvex {

using engine::ColorRgbaF;
using engine::Rect;
using engine::Vec2;

constinit primitivehelper primitivehelper::instance;

engine::Node* primitivehelper::getNode() { return drawNode_; }

primitivehelper* primitivehelper::set(DrawNode* node) {
    instance.drawNode_ = node;
    return &instance;
}

// If the node can't be created, the selection becomes null instead of staying on the previous
// node.
primitivehelper* primitivehelper::newprimitive() { return set(DrawNode::create()); }

primitivehelper* primitivehelper::fillcolor(const ColorRgbaF& color) {
    instance.fill_ = color;
    return &instance;
}

// The colour is read and copied at once, so the pointer must be valid only during this call.
primitivehelper* primitivehelper::fillcolor(const colorhelper* color) { return fillcolor(color->get4F()); }

primitivehelper* primitivehelper::bordercolor(const ColorRgbaF& color) {
    instance.border_ = color;
    return &instance;
}

primitivehelper* primitivehelper::drawline(const Vec2& from, const Vec2& to, float width) {
    if (!Assertion::make(drawNode_ != nullptr)) return this;
    // The width is a setting of the node, not an argument of the drawing call, so it has to be set
    // first.
    drawNode_->setLineWidth(width);
    drawNode_->drawLine(from, to, border_);
    return this;
}

// The node wants two opposite corners: a rectangle at (10, 20) of size 30 by 40 runs to (40, 60).
primitivehelper* primitivehelper::drawfillsquare(const Rect& rect) {
    if (Assertion::make(drawNode_ != nullptr))
        drawNode_->drawSolidRect(rect.origin, rect.origin + Vec2(rect.size), fill_);
    return this;
}

primitivehelper* primitivehelper::drawbordersquare(const Rect& rect, float width) {
    if (!Assertion::make(drawNode_ != nullptr)) return this;
    drawNode_->setLineWidth(width);
    drawNode_->drawRect(rect.origin, rect.origin + Vec2(rect.size), border_);
    return this;
}

primitivehelper* primitivehelper::drawfillcircle(float radius, int segments) {
    return drawfillcircle({}, radius, segments);
}

primitivehelper* primitivehelper::drawfillcircle(const Vec2& center, float radius, int segments) {
    if (Assertion::make(drawNode_ != nullptr)) drawNode_->drawSolidCircle(center, radius, 0, segments, fill_);
    return this;
}

primitivehelper* primitivehelper::drawfillpoints(const std::vector<Vec2>& points) {
    if (Assertion::make(drawNode_ != nullptr)) drawNode_->drawSolidPoly(points, fill_);
    return this;
}

primitivehelper* primitivehelper::drawbordercircle(float radius, float, int) {
    if (Assertion::make(drawNode_ != nullptr)) drawNode_->drawDot({}, radius, border_);
    return this;
}

// Leaves both colours and the selected node as they are, so a redraw can follow directly.
primitivehelper* primitivehelper::clear() {
    if (Assertion::make(drawNode_ != nullptr)) drawNode_->clear();
    return this;
}

}  // namespace muvex
