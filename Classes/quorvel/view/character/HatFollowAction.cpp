/*
 * Chooses the block of the falling set that the follower sits on, seen from faceBlock_ and by a
 * rule that can be set, and fades the follower when movement starts or ends.
 */
#include "quorvel/view/character/HatFollowAction.h"

#include "quorvel/model/Running.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/model/board/block/DisplayBlock.h"

namespace quorvel {

HatFollowAction::HatFollowAction() = default;

HatFollowAction::~HatFollowAction() = default;

void HatFollowAction::setFaceBlock(DisplayBlock* block) { faceBlock_ = block; }

engine::Node* HatFollowAction::calculateTarget(BlockSet*) {
    // The set is looked up afresh, so one that has stopped gives no target.
    const BlockSet* set = getFallingSet();
    if (!faceBlock_ || !set) return nullptr;
    auto* block = dynamic_cast<DisplayBlock*>(
        running::board()->getMath().getBestBlock(faceBlock_, set->getBlocks(), set->getDirection(), algorithm_));
    return block ? block->getTopSprite() : nullptr;
}

void HatFollowAction::setMoving(bool moving) {
    // Repeated calls with the same value must not start the fade again.
    if (moving == isMoving()) return;
    BlockFollowAction::setMoving(moving);
    fadeFollower(!moving);
}

}  // namespace quorvel
