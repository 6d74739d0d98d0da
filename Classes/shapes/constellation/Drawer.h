#pragma once

#include "engine/scene/DrawNode.h"

#include <vector>

namespace shapes {

// Draws faint lines between stars, wherever they are in this frame. Its owner fills both lists.
class Drawer : public engine::DrawNode {
public:
    static Drawer* create();

    void draw(engine::Renderer* renderer, const engine::Mat4& transform, std::uint32_t flags) override;

    engine::RefVector<engine::Node> starNodes;
    std::vector<std::vector<int>> links;  // for each star, the indices of those that it is linked to
};

}  // namespace shapes
