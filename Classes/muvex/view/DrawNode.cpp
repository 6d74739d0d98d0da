/*
 * Recolours shapes after drawing by rewriting the colours stored in their corners.
 */
#include "muvex/view/DrawNode.h"

#include "muvex/model/core/vars/AtomicRef.h"

namespace muvex {

using engine::ColorRgb;
using engine::ColorRgba;

DrawNode* DrawNode::create() {
    auto* node = autoreleased(new DrawNode);
    return node->init() ? node : nullptr;
}

void DrawNode::setOpacity(int opacity) {
    engine::DrawNode::setOpacity(opacity);
    // Read back from the node, so the corners get the opacity that the base class settled on.
    const auto alpha = static_cast<std::uint8_t>(getOpacity());
    for (auto& corner : triangles_) corner.color.a = alpha;
    for (auto& corner : edges_)
        if (corner.outwards == engine::Vec2()) corner.color.a = alpha;  // the outer ones stay clear
}

void DrawNode::setColor(const ColorRgb& color) {
    engine::DrawNode::setColor(color);
    // Each corner keeps its alpha, so faded shapes and clear outer edges stay so.
    for (auto& corner : triangles_) corner.color = ColorRgba(color, corner.color.a);
    for (auto& corner : edges_) corner.color = ColorRgba(color, corner.color.a);
}

// Passes on the parent's share only: the node's own colour is already in the corners and would
// count twice. White and 255 change nothing.
ColorRgba DrawNode::getTint() const {
    const Node* parent = getParent();
    const bool tints = parent && parent->isCascadeColorEnabled(), fades = parent && parent->isCascadeOpacityEnabled();
    return ColorRgba(tints ? parent->getDisplayedColor() : ColorRgb::WHITE,
                     fades ? parent->getDisplayedOpacity() : 255);
}

}  // namespace muvex
