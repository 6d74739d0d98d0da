#pragma once

#include "engine/scene/DrawNode.h"

namespace muvex {

// A draw node that can be faded and tinted after drawing: every filled shape that is there takes over the node's new
// colour or opacity, whatever it was drawn in. Thin lines, points and later shapes keep their own. A parent that hands
// its colour or opacity down still tints and fades all of it.
class DrawNode : public engine::DrawNode {
public:
    static DrawNode* create();

    void setOpacity(int opacity) override;
    void setColor(const engine::ColorRgb& color) override;

protected:
    engine::ColorRgba getTint() const override;
};

}  // namespace muvex
