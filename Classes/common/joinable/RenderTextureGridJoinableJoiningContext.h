#pragma once

#include "common/joinable/BlockStyle.h"
#include "common/joinable/GridJoinable.h"
#include "engine/scene/RenderTexture.h"

#include <vector>

namespace common {

// The joints that wait to be drawn into one picture, in the order in which they came.
struct GridJoinableRenderTextureDraw {
    engine::RefPtr<engine::RenderTexture> texture;
    engine::RefVector<engine::Node> sprites;
};

// The context for blocks that bake their joints into a picture of the size of one block. It collects the joints, so
// that each picture is drawn into once.
class RenderTextureGridJoinableJoiningContext : public GridJoinableJoiningContext {
public:
    static RenderTextureGridJoinableJoiningContext* create(bool animated);

    // For GridJoinable::setCreationFunction. An animated joint is a tinted child of the picture's sprite at first,
    // and is baked when it has arrived.
    static GridJoinable::SideFunction getCreateSideJointFunction(engine::RenderTexture* texture,
                                                                 const BlockStyle& style = {});
    static GridJoinable::CornerFunction getCreateCornerJointFunction(engine::RenderTexture* texture,
                                                                     const BlockStyle& style = {});

    void add(GridJoinable*) override {}
    void finish() override;

private:
    using GridJoinableJoiningContext::GridJoinableJoiningContext;
    static void collect(GridJoinableJoiningContext* context, engine::RenderTexture* texture, engine::Node* joint);

    std::vector<GridJoinableRenderTextureDraw> draws_;
};

}  // namespace common
