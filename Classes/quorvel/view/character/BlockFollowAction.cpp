/*
 * Keeps one node hovering over the top block of the falling set. Events of the set choose a new
 * target_ and offset_ through calculateTarget, and a regular update then places the node there, at
 * once or by gliding while isMoving() holds. A null target_ leaves the node where it is. The node
 * has to be handed over before start(), since the update is only hooked up there; end() and the
 * destructor share one clean-up.
 */
#include "quorvel/view/character/BlockFollowAction.h"

#include "muvex/model/events/EventDispatcher.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/nodehelper.h"
#include "quorvel/model/QRVGameplayModel.h"
#include "quorvel/model/QrvEvent.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/model/board/block/DisplayBlock.h"
#include "quorvel/model/color/ColorPaletteManager.h"
#include "quorvel/view/QRVGameplayScene.h"
#include "quorvel/view/Running.h"

#include <algorithm>

namespace quorvel {

using engine::Vec2;
using muvex::actionhelper;

namespace {

constexpr float ARRIVED = 5;  // squared distance
constexpr float HEIGHT = 35;  // above the top block

}  // namespace

BlockFollowAction::~BlockFollowAction() { letGo(); }

void BlockFollowAction::end() { letGo(); }

void BlockFollowAction::letGo() {
    muvex::EventDispatcher::deleteListeners(this);
    // After end() has run, the destructor finds follower_ empty and skips this.
    if (follower_ && running::isRunning()) muvex::nodehelper::set(follower_)->removeupdatable();
    follower_.reset();
    target_.reset();
}

void BlockFollowAction::setFollowingNode(engine::Node* node) {
    muvex::Assertion::make(!follower_);
    follower_ = node;
}

void BlockFollowAction::start() {
    listen();
    muvex::EventDispatcher::registerListener(QrvEvent::ON_BLOCK_WALL_BOUNCED, this, [this](muvex::Event* event) {
        auto* set = dynamic_cast<BlockSet*>(event->getSender());
        if (set && running::scene()->isViewEnabled()) onWallBounced(set);
    });
    if (follower_) muvex::nodehelper::set(follower_)->updatable([this](float dt) { update(dt); });
}

void BlockFollowAction::update(float) {
    if (!target_ || !follower_) return;
    const Vec2 from = follower_->getPosition(), to = getTargetPos();
    if (!isMoving()) return follower_->setPosition(to);
    // A quarter of the remaining way per call, whatever dt is: 40 away becomes 30, then 22.5. Once
    // the distance before a step is below about 2.2, moving ends and the next call puts the node
    // exactly on the target.
    follower_->setPosition(from.lerp(to, 0.25f));
    if (from.distanceSquared(to) < ARRIVED) setMoving(false);
}

Vec2 BlockFollowAction::getTargetPos() { return placeBeside(follower_, offset_); }

engine::Node* BlockFollowAction::calculateTarget(BlockSet* set) {
    const BoardMath& math = running::board()->getMath();
    const BlockDirection direction = set->getDirection();
    auto* top = dynamic_cast<DisplayBlock*>(
        math.getBestBlock(nullptr, set->getBlocks(), direction, BestRefrenceBlockAlgorithm::HighestRight));
    offset_ = {};
    if (!top) return nullptr;

    // Columns are taken after turning the cell by the set's direction, so left, right and middle
    // hold for each direction.
    const auto columnOf = [&](const Block* block) { return math.transformFrom(direction, block->getGridPosition()).x; };
    const auto [left, right] =
        std::minmax_element(set->getBlocks().begin(), set->getBlocks().end(),
                            [&](const Block* a, const Block* b) { return columnOf(a) < columnOf(b); });
    const engine::Node* board = top->getTopSprite()->getParent();
    // Halfway between the outer columns, not the mean of all blocks: columns 3 to 5 give 4.
    const float middle = (columnOf(*left) + columnOf(*right)) / 2;
    offset_ = {(middle - columnOf(top)) * (board ? board->getScale() : 1), HEIGHT};

    const auto* palette = running::model()->getColorPaletteManager();
    const engine::ColorRgb color = palette->getBlockColor(top->getColor());
    if (follower_ && follower_->getColor() != color) actionhelper::newaction()->tintto(0.5f, color)->run(follower_);
    return top->getTopSprite();
}

void BlockFollowAction::onSetGenerated(BlockSet* set) {
    setMoving(false);
    target_ = calculateTarget(set);
}

void BlockFollowAction::onDropStarted() {
    setMoving(true);
    // With no target, update() leaves the node hanging where the drop began.
    target_.reset();
}

void BlockFollowAction::retarget() {
    setMoving(false);
    target_ = calculateTarget(getFallingSet());
}

// It blinks out on one side of the corner and in on the other.
void BlockFollowAction::onWallBounced(BlockSet* set) {
    if (!follower_) return;
    // The follower runs this 0.1 seconds later, so it holds a reference to both the action and the
    // set. If the set has come to rest by then, the old target is kept.
    const auto turn = [this, alive = engine::RefPtr<BlockFollowAction>(this), set = engine::RefPtr<BlockSet>(set)] {
        if (!set->isStopped()) target_ = calculateTarget(set);
    };
    follower_->stopActionByTag(FADE_TAG);
    actionhelper::newaction()->sequence()->fadeout(0.1f)->func(turn)->fadein(0.15f)->end()->tag(FADE_TAG)->run(
        follower_);
}

void BlockFollowAction::fadeFollower(bool in) {
    if (!follower_) return;
    follower_->stopActionByTag(FADE_TAG);
    auto* fade = actionhelper::newaction();
    (in ? fade->fadein(0.15f) : fade->fadeout(0.1f))->tag(FADE_TAG)->run(follower_);
}

}  // namespace quorvel
