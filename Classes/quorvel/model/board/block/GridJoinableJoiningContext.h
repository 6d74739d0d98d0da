#pragma once

#include "engine/base/Containers.h"
#include "engine/scene/RenderTexture.h"

namespace quorvel {

// One act of joining. With `animate` the pieces slide in; otherwise those for render textures wait for finish(), which
// draws them all at once.
class GridJoinableJoiningContext : public engine::Ref {
public:
    static GridJoinableJoiningContext* create(bool animate);

    bool isAnimated() const { return animate_; }
    void queue(engine::RenderTexture* texture, engine::Node* joint);
    void finish();

private:
    struct Draw {
        engine::RefPtr<engine::RenderTexture> texture;
        engine::RefVector<engine::Node> joints;
    };

    bool animate_ = false;
    std::vector<Draw> draws_;
};

}  // namespace quorvel
