#include "muvex/utils/render/nodeshelper.h"

#include "engine/scene/Node.h"

namespace muvex {

constinit nodeshelper nodeshelper::instance;

nodeshelper* nodeshelper::set(const std::vector<engine::Node*>& nodes) {
    instance.nodes_ = nodes;
    return &instance;
}

engine::Rect nodeshelper::getboundingbox() {
    if (nodes_.empty()) return {};

    engine::Rect all = nodes_.front()->getBoundingBox();
    for (engine::Node* node : nodes_) all = all.unionWith(node->getBoundingBox());
    return all;
}

engine::Rect nodeshelper::getScaledBoundingBox(engine::Node* node) { return node->getBoundingBox(); }

}  // namespace muvex
