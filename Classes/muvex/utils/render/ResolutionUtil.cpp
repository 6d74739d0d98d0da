/*
 * Fits, centres and reparents single nodes by handing each to a short-lived nodehelper, and builds
 * one looping scale animation with the shared actionhelper. The two visible-size variants read the
 * visible rectangle at the time of the call, so a later change of it doesn't rescale the node.
 */
#include "muvex/utils/render/ResolutionUtil.h"

#include "engine/scene/Node.h"
#include "muvex/utils/VisibleRect.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/nodehelper.h"

#include <limits>

namespace muvex {

using engine::Node;

namespace {

// A builder of their own: these are called in the middle of other chains.
nodehelper on(Node* node) {
    nodehelper own;
    own.setNode(node);
    return own;
}

}  // namespace

void ResolutionUtil::scaleToVisibleWidth(Node* node) {
    scaleNodeToWidth(node, VisibleRect::getVisibleRect().size.width);
}

void ResolutionUtil::scaleToVisibleHeight(Node* node) {
    scaleNodeToHeight(node, VisibleRect::getVisibleRect().size.height);
}

void ResolutionUtil::scaleNodeToWidth(Node* node, float width) { on(node).stw(width); }
void ResolutionUtil::scaleNodeToHeight(Node* node, float height) { on(node).sth(height); }

void ResolutionUtil::scaleNodeToMinHeightWidth(Node* node, float width, float height) {
    on(node).stwh_min(width, height, false);
}

void ResolutionUtil::scaleNodeToMaxHeightWidth(Node* node, float width, float height) {
    on(node).stwh_max(width, height, false);
}

void ResolutionUtil::centerToParent(Node* node) { on(node).center(nullptr); }

void ResolutionUtil::convertPositionToNode(Node* node, Node* newParent) {
    // Worked out while the node still hangs on its old parent, because the world position depends
    // on that chain of parents.
    const engine::Vec2 place = newParent->convertToNodeSpace(node->convertToWorldSpaceAR({}));
    on(node).retainandautorelease()->removeself()->pos(place)->add(newParent);
}

// With scale 2 the node reaches 2 in half a second, then swings between 2.1 and 1.9. The inner
// sequence makes both swings the one step that repeat() takes.
void AnimationUtil::scaleToAndPopout(Node* node, float scale) {
    actionhelper::newaction()
        ->sequence()
        ->scaleto(0.5f, scale)
        ->repeat(std::numeric_limits<int>::max())
        ->sequence()
        ->scaleto(0.5f, scale * 1.05f)
        ->easesinein()
        ->scaleto(0.75f, scale * 0.95f)
        ->easesineout()
        ->end()
        ->end()
        ->end()
        ->run(node);
}

}  // namespace muvex
