#pragma once

#include "common/joinable/RenderTextureGridJoinableJoiningContext.h"

namespace engine {
class SpriteBatch;
}

namespace quorvel {

using common::BooleanMask;
using GridJoinableJoiningContext = common::RenderTextureGridJoinableJoiningContext;  // serves batches as well

// A block of the puzzle that grows together with its neighbours. Its joints are drawn once and never taken back.
class GridJoinable : public common::GridJoinable {
public:
    static common::BlockStyle getStyle(bool use64Art);

    virtual void redraw(bool refreshJoints) = 0;
    // What a redraw has taken away stays away.
    void refreshSides(bool) {}
    void refreshCorners(bool) {}

    // A copied mask keeps joints towards those neighbours from being drawn again, and closes no corner.
    void setJoinMask(const BooleanMask& mask) override;

    // How the joints are drawn, for setCreationFunction.
    static CornerFunction getCreateCornerJointFunction(engine::SpriteBatch* batch, bool use64Art);
    static SideFunction getCreateSideJointFunction(engine::SpriteBatch* batch, bool use64Art);
    static CornerFunction getCreateCornerJointFunction(engine::RenderTexture* texture);
    static SideFunction getCreateSideJointFunction(engine::RenderTexture* texture);

protected:
    ~GridJoinable() = default;
};

}  // namespace quorvel
