/*
 * Builds a clipping node and sets its stencil, inversion and alpha threshold through one shared
 * helper. newclip() has to come first: it puts a new node into clip_, and without one the setters
 * fail their assertion and change nothing.
 */
#include "muvex/utils/render/clipperhelper.h"

#include "engine/scene/ClippingNode.h"

namespace muvex {

constinit clipperhelper clipperhelper::instance;

engine::Node* clipperhelper::getNode() { return clip_; }

clipperhelper* clipperhelper::newclip() {
    instance.clip_ = engine::ClippingNode::create();
    return &instance;
}

clipperhelper* clipperhelper::stencil(engine::Node* stencil) {
    if (Assertion::make(clip_ != nullptr)) clip_->setStencil(stencil);
    return this;
}

clipperhelper* clipperhelper::inverted(bool inverted) {
    if (Assertion::make(clip_ != nullptr)) clip_->setInverted(inverted);
    return this;
}

clipperhelper* clipperhelper::alphathreshold(float threshold) {
    if (Assertion::make(clip_ != nullptr)) clip_->setAlphaThreshold(threshold);
    return this;
}

}  // namespace muvex
