/*
 * Builds a shape as a free node: a block for each point, joined into one body, then the node's
 * size from the box round them.
 */
#include "shapes/view/ShapeNode.h"

#include "muvex/utils/render/nodehelper.h"
#include "muvex/utils/render/nodeshelper.h"
#include "shapes/joinable/SpriteBatchGridJoinableJoiningContext.h"

namespace shapes {

ShapeNode* ShapeNode::create(const Points& points, const BlockStyle& style) {
    auto* node = engine::autoreleased(new ShapeNode);
    std::vector<SpriteBatchGridJoinableNode*> blocks;
    for (const muvex::IntPoint& point : points) {
        blocks.push_back(SpriteBatchGridJoinableNode::create(style));
        blocks.back()->setGridPosition(engine::Vec2(point.x, point.y));
        node->addChild(blocks.back());
    }
    joinAll(blocks);
    const engine::Size size = calculateSize({blocks.begin(), blocks.end()});
    muvex::nodehelper::set(node)->centerAnchor()->size(size)->cascadeCandO(false);
    return node;
}

engine::Size ShapeNode::calculateSize(const std::vector<engine::Node*>& nodes) {
    const engine::Rect box = muvex::nodeshelper::set(nodes)->getboundingbox();
    // Adds the gap before the box once more behind it. Blocks from 10 to 50 give a box of 40 at 10
    // and a size of 60, so they lie in the middle.
    return box.size + engine::Size(box.origin * 2);
}

}  // namespace shapes
