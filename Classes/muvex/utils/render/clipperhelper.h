#pragma once

#include "muvex/utils/render/nodehelper.h"

namespace engine {
class ClippingNode;
}

namespace muvex {

// Builds nodes that show their children only where a stencil is:
//
//     clipperhelper::newclip()->stencil(circle)->inverted(true)->add(screen);
class clipperhelper : public nodehelper {
public:
    constexpr clipperhelper() = default;

    static clipperhelper instance;

    static clipperhelper* helper() { return &instance; }
    static clipperhelper* newclip();

    clipperhelper* stencil(engine::Node* stencil);
    clipperhelper* inverted(bool inverted);          // shows everything but the stencil
    clipperhelper* alphathreshold(float threshold);  // what of the stencil's picture counts, 0 to 1

    engine::Node* getNode() override;
    void clearNode() override { clip_ = nullptr; }

private:
    engine::ClippingNode* clip_ = nullptr;
};

}  // namespace muvex
