/*
 * Measures nodes through a single shared list. Each set() replaces it with a copy of pointers, so
 * measure before those nodes are destroyed or another caller sets its own.
 */
#include "muvex/utils/render/nodeshelper.h"

#include "engine/scene/Node.h"
#include "muvex/utils/RenderUtils.h"

namespace muvex {

constinit nodeshelper nodeshelper::instance;

nodeshelper* nodeshelper::set(const std::vector<engine::Node*>& nodes) {
    instance.nodes_ = nodes;
    return &instance;
}

engine::Rect nodeshelper::getboundingbox() { return RenderUtils::getBoundingBox(nodes_); }

engine::Rect nodeshelper::getScaledBoundingBox(engine::Node* node) { return node->getBoundingBox(); }

}  // namespace muvex
