/*
 * Supplies the look of the puzzle's joints and the functions that draw them, and replaces join
 * masks. Sprite batches use the common functions with either picture size, while render textures
 * go through the joining context with the style for small images.
 */
#include "quorvel/model/board/block/GridJoinable.h"

#include "common/joinable/SpriteJoints.h"
#include "engine/scene/SpriteBatch.h"

namespace quorvel {

common::BlockStyle GridJoinable::getStyle(bool use64Art) {
    return {
        .smallImages = use64Art,
        .sideJointSeconds = 0.2f,
        .sideJointFades = true,
        .cornerJointSeconds = 0.5f,
        .bakedSideJoint = "block_side_64.png",
        .bakedCornerJoint = "block_corner_64.png",
        .bakedCornerJointDelay = 0,
        .bakedCornerJointSeconds = 0.5f,
    };
}

// Replaces the mask instead of adding to it. The copy must be taken before the clearing, which
// would otherwise empty the argument as well when that refers to this object's mask.
void GridJoinable::setJoinMask(const BooleanMask& mask) {
    const BooleanMask copy = mask;  // it may be its own
    clearJoinMask();
    common::GridJoinable::setJoinMask(copy);
}

GridJoinable::CornerFunction GridJoinable::getCreateCornerJointFunction(engine::SpriteBatch* batch, bool use64Art) {
    return common::getCreateCornerJointFunction(batch, getStyle(use64Art));
}

GridJoinable::SideFunction GridJoinable::getCreateSideJointFunction(engine::SpriteBatch* batch, bool use64Art) {
    return common::getCreateSideJointFunction(batch, getStyle(use64Art));
}

GridJoinable::CornerFunction GridJoinable::getCreateCornerJointFunction(engine::RenderTexture* texture) {
    return GridJoinableJoiningContext::getCreateCornerJointFunction(texture, getStyle(true));
}

GridJoinable::SideFunction GridJoinable::getCreateSideJointFunction(engine::RenderTexture* texture) {
    return GridJoinableJoiningContext::getCreateSideJointFunction(texture, getStyle(true));
}

}  // namespace quorvel
