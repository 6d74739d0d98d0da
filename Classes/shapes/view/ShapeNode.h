#pragma once

#include "engine/scene/Node.h"
#include "shapes/joinable/GridJoinableNode.h"
#include "shapes/model/Points.h"

namespace shapes {

// A shape by itself, off the board: one body of white blocks that takes the node's colour and opacity. It is anchored
// in its middle and as large as its cells, with the same margin on both sides where they don't begin at (0, 0).
class ShapeNode : public engine::Node {
public:
    static ShapeNode* create(const Points& points, const BlockStyle& style = {});
    static engine::Size calculateSize(const std::vector<engine::Node*>& nodes);
};

}  // namespace shapes
