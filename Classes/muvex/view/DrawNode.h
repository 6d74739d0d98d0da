#pragma once

#include "engine/scene/DrawNode.h"

namespace muvex {

// A draw node that can be faded and tinted after drawing: every filled shape takes over the node's new colour or
// opacity, whatever it was drawn in.
class DrawNode : public engine::DrawNode {
public:
    static DrawNode* create();

    void setOpacity(int opacity) override;
    void setColor(const engine::ColorRgb& color) override;
};

}  // namespace muvex
