#pragma once

#include "engine/base/Containers.h"
#include "shapes/joinable/SpriteBatchGridJoinableNode.h"

namespace shapes {

// The context for block nodes. It remembers those that got a bridge, to look at their corner marks at the end.
class SpriteBatchGridJoinableJoiningContext : public GridJoinableJoiningContext {
public:
    static SpriteBatchGridJoinableJoiningContext* create(bool animated, bool refreshCorners = false);

    void add(GridJoinable* joinable) override;
    void finish() override;

private:
    SpriteBatchGridJoinableJoiningContext(bool animated, bool refreshCorners)
        : GridJoinableJoiningContext(animated), refreshCorners_(refreshCorners) {}

    bool refreshCorners_;
    engine::RefVector<SpriteBatchGridJoinableNode> nodes_;  // each once
};

// Makes one body of these blocks, at once.
void joinAll(const std::vector<SpriteBatchGridJoinableNode*>& blocks);

}  // namespace shapes
