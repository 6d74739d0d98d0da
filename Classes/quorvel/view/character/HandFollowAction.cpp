/*
 * Moves a hand along with the falling set. follow() is hooked to the hand's updates and puts it
 * right on the target, or, while moving_ is set, closes half the gap on each call. A new set is
 * taken at once, whereas a drop clears target_ and the hand glides back once retarget() has found
 * the next one. hand() has to be called before start().
 */
#include "quorvel/view/character/HandFollowAction.h"

#include "engine/base/Random.h"
#include "muvex/model/core/loop/MainGameLoop.h"
#include "muvex/model/state/GameplaySession.h"
#include "muvex/utils/render/ActionUtils.h"
#include "quorvel/model/Running.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/model/board/block/DisplayBlock.h"

namespace quorvel {

using engine::Vec2;
using muvex::actionhelper;

namespace {

constexpr float HAND_ARRIVED = 5;  // squared distance

}  // namespace

HandFollowAction::~HandFollowAction() {
    if (!hand_) return;
    if (running::isRunning()) muvex::GameplaySession::getInstance()->getLoop()->removeUpdatable(hand_);
    // The hand leaves the screen together with its action.
    hand_->removeFromParent();
}

HandFollowAction* HandFollowAction::hand(muvex::ScreenObject* hand) {
    muvex::Assertion::make(!hand_);
    hand_ = hand;
    return this;
}

void HandFollowAction::resetFields() {
    FollowAction::resetFields();
    hand_.reset();
    target_.reset();
    moving_ = false;
}

void HandFollowAction::start() {
    if (!muvex::Assertion::make(hand_ != nullptr)) return;
    listen();
    hand_->hook().updatable([this](float) { follow(); });
    hand_->setPosition(getTargetPos());
}

void HandFollowAction::follow() {
    if (!target_) return;
    const Vec2 from = hand_->getPosition(), to = getTargetPos();
    Vec2 place = to;
    if (moving_) {
        place = from.midpoint(to);
        // Measured before the step. From 16 units away the gaps are 16, 8, 4 and 2; the last one
        // squared is 4, below 5, so the next call lands exactly on the target.
        moving_ = from.distanceSquared(to) >= HAND_ARRIVED;
    }
    if (shaking_ > 0) {
        // The same amount goes to x and y, so the hand trembles along a diagonal. It goes on until
        // setShaking() lowers the amount; below 0.1 it is set to zero.
        const float tremble = shaking_ * 0.1f * engine::looseChance();
        place += Vec2(tremble, tremble);
        if (shaking_ < 0.1f) shaking_ = 0;
    }
    hand_->setPosition(place);
}

Vec2 HandFollowAction::getTargetPos() {
    const float width = hand_ ? hand_->getContentSize().width : 0;
    return placeBeside(hand_, {-0.105f * width, 1.75f * Block::size});
}

engine::Node* HandFollowAction::calculateTarget(BlockSet* set) {
    auto* top = dynamic_cast<DisplayBlock*>(running::board()->getMath().getBestBlock(
        nullptr, set->getBlocks(), set->getDirection(), BestRefrenceBlockAlgorithm::HighestRight));
    return top ? top->getTopSprite() : nullptr;
}

void HandFollowAction::onSetGenerated(BlockSet* set) {
    moving_ = false;
    target_ = calculateTarget(set);
}

void HandFollowAction::onDropStarted() {
    moving_ = true;
    // Without a target follow() returns early and leaves the hand to the lift started below.
    target_.reset();
    actionhelper::newaction()->moveby(0.25f, Vec2(0, 10))->easeexpin()->run(hand_);
}

void HandFollowAction::retarget() {
    muvex::AtomicRef<engine::Node*> next = calculateTarget(getFallingSet());
    // A hand that already has a target, as after an undo, changes over at once. After a drop it
    // waits 0.25 seconds, as long as the lift in onDropStarted() takes.
    if (target_) {
        target_ = next;
        return;
    }
    moving_ = true;
    const auto take = [this, next] { target_ = next; };
    actionhelper::newaction()->sequence()->delay(0.25f)->func(take)->end()->run(hand_);
}

}  // namespace quorvel
