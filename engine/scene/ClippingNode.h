#pragma once

#include "engine/scene/Node.h"

namespace engine {

// Shows its children only where its stencil is drawn, or only elsewhere. The stencil enters and leaves with the
// clip, runs its actions, and may at the same time be a child. Without a stencil, or with an empty one, nothing
// shows (inverted: everything).
class ClippingNode : public Node {
public:
    static ClippingNode* create(Node* stencil = nullptr);
    bool init(Node* stencil);
    using Node::init;

    void setStencil(Node* stencil);
    void setAlphaThreshold(float threshold) { alphaThreshold_ = threshold; }  // only pixels above it cut; 1: all
    void setInverted(bool inverted) { inverted_ = inverted; }

    void onEnter() override;
    void onExit() override;
    void onEnterTransitionDidFinish() override;
    void cleanup() override;
    void visit(Renderer* renderer, const Mat4& parentTransform, std::uint32_t parentFlags) override;
    using Node::visit;

private:
    RefPtr<Node> stencil_;
    float alphaThreshold_ = 1;
    bool inverted_ = false;
};

}  // namespace engine
