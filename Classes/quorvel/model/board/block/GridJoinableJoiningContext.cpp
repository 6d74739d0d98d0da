/*
 * Collects joints by render texture, so that finish() needs one begin() and end() for each
 * texture, however many joints it gets. Textures and joints are held by reference until they are
 * drawn.
 */
#include "quorvel/model/board/block/GridJoinableJoiningContext.h"

#include <algorithm>

namespace quorvel {

GridJoinableJoiningContext* GridJoinableJoiningContext::create(bool animate) {
    auto* context = engine::autoreleased(new GridJoinableJoiningContext);
    context->animate_ = animate;
    return context;
}

void GridJoinableJoiningContext::queue(engine::RenderTexture* texture, engine::Node* joint) {
    auto draw = std::find_if(draws_.begin(), draws_.end(), [=](const Draw& draw) { return draw.texture == texture; });
    if (draw == draws_.end()) draw = draws_.insert(draws_.end(), Draw{texture, {}});
    draw->joints.pushBack(joint);
}

void GridJoinableJoiningContext::finish() {
    // Takes the list out before drawing, so a second finish() draws nothing twice and the context
    // can be filled again.
    for (const Draw& draw : std::exchange(draws_, {})) {
        draw.texture->begin();
        for (const auto& joint : draw.joints) joint->visit();
        draw.texture->end();
    }
}

}  // namespace quorvel
