#include "muvex/view/DrawNode.h"

#include "muvex/model/core/vars/AtomicRef.h"

namespace muvex {

DrawNode* DrawNode::create() {
    auto* node = autoreleased(new DrawNode);
    return node->init() ? node : nullptr;
}

void DrawNode::setOpacity(int opacity) {
    engine::DrawNode::setOpacity(opacity);
    for (auto& corner : triangles_) corner.color.a = 255;
}

void DrawNode::setColor(const engine::ColorRgb& color) {
    engine::DrawNode::setColor(color);
    for (auto& corner : triangles_) corner.color = engine::ColorRgba(engine::ColorRgb::WHITE, corner.color.a);
}

}  // namespace muvex
