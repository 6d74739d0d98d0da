#pragma once

#include "engine/math/Rect.h"

#include <vector>

namespace engine {
class Node;
}

namespace muvex {

// The room that several nodes of one parent take together.
class nodeshelper {
public:
    static nodeshelper instance;

    static nodeshelper* set(const std::vector<engine::Node*>& nodes);
    engine::Rect getboundingbox();  // in the parent's space; empty without nodes
    static engine::Rect getScaledBoundingBox(engine::Node* node);

private:
    std::vector<engine::Node*> nodes_;
};

}  // namespace muvex
