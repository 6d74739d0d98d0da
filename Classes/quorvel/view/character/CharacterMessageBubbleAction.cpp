/*
 * Holds a speech bubble over a block of the falling set without letting it leave the board's
 * width. calculateTarget() chooses the block and the height above it; update() clamps the bubble's
 * x to xRange_ and passes the rest to the bubble's dot, which so keeps pointing at the block.
 * xRange_ depends on the bubble's width and is worked out anew by refreshMessageBubble(). start()
 * sets bubble_, which both of these use.
 */
#include "quorvel/view/character/CharacterMessageBubbleAction.h"

#include "muvex/utils/render/nodehelper.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/model/board/block/DisplayBlock.h"
#include "quorvel/view/QRVGameplayScene.h"
#include "quorvel/view/Running.h"
#include "quorvel/view/character/CharacterMessageBubble.h"

#include <algorithm>

namespace quorvel {

using engine::Vec2;
using muvex::nodehelper;

namespace {

constexpr float BUBBLE_LIFT = 45;  // above the set's top edge

}  // namespace

CharacterMessageBubbleAction::CharacterMessageBubbleAction() = default;

CharacterMessageBubbleAction::~CharacterMessageBubbleAction() = default;

void CharacterMessageBubbleAction::setFollowedBlock(DisplayBlock* block) {
    followedBlock_ = block;
    BlockSet* set = getFallingSet();
    // Without a block or a falling set the earlier target stays.
    if (block && set) target_ = calculateTarget(set);
}

void CharacterMessageBubbleAction::start() {
    bubble_ = running::scene()->getCharacterMessageBubble();
    setFollowingNode(bubble_);
    BlockFollowAction::start();
}

engine::Node* CharacterMessageBubbleAction::calculateTarget(BlockSet* set) {
    MainGameBoard* board = running::board();
    if (!followedBlock_ || !board) return nullptr;
    offset_.y = Block::halfSize * board->getScale() + BUBBLE_LIFT;
    auto* block = dynamic_cast<DisplayBlock*>(board->getMath().getBestBlock(
        followedBlock_, set->getBlocks(), set->getDirection(), BestRefrenceBlockAlgorithm::HighestNear));
    return block ? block->getTopSprite() : nullptr;
}

void CharacterMessageBubbleAction::update(float) {
    if (!followedBlock_ || !follower_) return;
    const Vec2 place = getTargetPos();
    const float x = std::clamp(place.x, xRange_.min, xRange_.max);
    bubble_->setPosition(x, place.y);
    // With a range of 100 to 220 and a block at 250, the bubble stops at 220 and the dot gets an
    // offset of 30.
    bubble_->setArrowOffset(place.x - x);
    bubble_->updatePointer();
}

void CharacterMessageBubbleAction::refreshMessageBubble() {
    const MainGameBoard* board = running::board();
    const float width =
        board ? board->getVisibleBlocksContentSize().width * board->getScale() : nodehelper::vs.width * 0.9f;
    const float middle = board ? board->getPositionX() : nodehelper::visibler({0.5f, 0}).x;
    // The bubble may stick out by 4 units on either side. A board 300 wide and a bubble of 108
    // leave 150 - 50 = 100 each way; a bubble too wide for the board gets 0 and stays in the
    // middle.
    const float free = std::max(0.0f, width / 2 - (bubble_->getBackgroundWidth() - 8) / 2);
    xRange_ = {middle - free, middle + free};
}

}  // namespace quorvel
