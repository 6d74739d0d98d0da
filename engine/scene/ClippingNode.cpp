/*
 * Draws the stencil first, then the children within it, and then takes the clip off the renderer
 * again. A stencil without a parent has nobody else to pass on its enter, exit and cleanup calls,
 * so the clip does it; one with a parent gets them there, and the getParent() tests keep it from
 * getting them twice.
 */
#include "engine/scene/ClippingNode.h"

#include "engine/render/Renderer.h"
#include "engine/scene/Camera.h"

namespace engine {

ClippingNode* ClippingNode::create(Node* stencil) {
    auto* clip = new ClippingNode;
    return created(clip, clip->init(stencil));
}

bool ClippingNode::init(Node* stencil) {
    setStencil(stencil);
    return Node::init();
}

// A stencil that lies somewhere on the stage enters and leaves with its place there.
void ClippingNode::setStencil(Node* stencil) {
    if (stencil == stencil_) return;
    // The old stencil is held until its onExit() has returned; the member's reference might have
    // been the last.
    const RefPtr<Node> old = std::exchange(stencil_, stencil);
    if (old && !old->getParent() && old->isRunning()) old->onExit();
    if (stencil_ && !stencil_->getParent() && isRunning()) stencil_->onEnter();
}

void ClippingNode::onEnter() {
    Node::onEnter();
    if (stencil_ && !stencil_->getParent() && !stencil_->isRunning()) stencil_->onEnter();
}

void ClippingNode::onEnterTransitionDidFinish() {
    Node::onEnterTransitionDidFinish();
    if (stencil_ && !stencil_->getParent()) stencil_->onEnterTransitionDidFinish();
}

void ClippingNode::onExit() {
    // Leaves before the clip does, the reverse of the order in onEnter().
    if (stencil_ && !stencil_->getParent() && stencil_->isRunning()) stencil_->onExit();
    Node::onExit();
}

void ClippingNode::cleanup() {
    if (stencil_ && !stencil_->getParent()) stencil_->cleanup();
    Node::cleanup();
}

void ClippingNode::visit(Renderer* renderer, const Mat4& parentTransform, std::uint32_t parentFlags) {
    if (!isVisible()) return;
    // Held for the whole visit, in case drawing leads to a call of setStencil().
    const RefPtr<Node> stencil = stencil_;
    if (!stencil) {
        if (inverted_) Node::visit(renderer, parentTransform, parentFlags);
        return;
    }
    renderer->beginStencil(inverted_, alphaThreshold_);
    {
        // The stencil must cut for whichever camera is drawing, even if its own mask lacks that
        // camera's flag. The scope ends before the children are visited, so the camera's flags
        // apply to them again.
        const Camera::Drawing all(Camera::ALL);
        // The clip's own transform is multiplied in by hand, which places the stencil like a
        // child.
        stencil->visit(renderer, parentTransform * getNodeToParentTransform(), parentFlags);
    }
    renderer->endStencil();
    Node::visit(renderer, parentTransform, parentFlags);
    renderer->popStencil();
}

}  // namespace engine
