/*
 * Draws coloured streaks from the falling set to show how far a drop gesture has gone.
 * drawDropLine stores the finger's way and lets calculateNodes choose the blocks that get a
 * streak; update then places and stretches the streaks and cuts the clipper's stencil to match.
 * clearNodes takes all that away, and the permission to drop with it. showAnimateDrop feeds the
 * same methods from a tagged action on the board, which has to be stopped before the board changes
 * or this object goes, because its callbacks use this object.
 */
#include "quorvel/controller/input/TouchFeedback.h"

#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "quorvel/model/board/BlockMatrix.h"
#include "quorvel/model/board/BoardMath.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/model/board/block/DisplayBlock.h"

#include <cmath>

namespace quorvel {

using engine::Vec2;
using muvex::nodehelper;

namespace {

constexpr int DEMONSTRATION_TAG = 248;
constexpr float DEMONSTRATION_LENGTH = -75;  // as if a finger had moved so far
constexpr float STREAK_SHARE = 0.6f;         // of the finger's way

// The picture points up.
float angleOf(BlockDirection direction) {
    if (direction == BlockDirection::NONE) return 0;
    // No quarter turns give 6 % 4 * 90 = 180, so the picture points down; one gives 90, two give 0
    // and three give 270.
    return static_cast<float>((6 - BoardMath::getQuarterTurns(direction)) % 4 * 90);
}

}  // namespace

void GradientSprite::draw(BlockDirection direction, float length) {
    setRotation(angleOf(length < 0 ? BoardMath::getOpposite(direction) : direction));
    setScaleY(std::abs(length) / getContentSize().height);
}

TouchFeedback::TouchFeedback() = default;

TouchFeedback::~TouchFeedback() {
    if (board_) board_->stopActionByTag(DEMONSTRATION_TAG);
    clearNodes();
}

bool TouchFeedback::init() {
    clipper_ = engine::autoreleased(new BoardClipperNode);
    return clipper_->init();
}

void TouchFeedback::setGameBoard(MainGameBoard* board) {
    // One board can't follow another directly; null has to come between.
    muvex::Assertion::make(!board || !board_);
    if (board_) board_->stopActionByTag(DEMONSTRATION_TAG);
    clearNodes();  // a demonstration may have been under way
    board_ = board;
    clipper_->setGameBoard(board);
}

void TouchFeedback::setDropEnabled(bool enabled) {
    if (dropEnabled_ == enabled) return;
    dropEnabled_ = enabled;
    if (!enabled) clearNodes();
    if (board_) board_->stopActionByTag(DEMONSTRATION_TAG);
}

void TouchFeedback::drawDropLine(float delta) {
    delta_ = delta;
    if (delta == 0) return;
    const bool up = delta > 0;
    if (up != up_) {
        up_ = up;
        if (nodesComputed_) clearNodes();
    }
    if (!nodesComputed_) calculateNodes();
}

void TouchFeedback::clearNodes() {
    for (const auto& streak : streaks_) streak->removeFromParent();
    streaks_.clear();
    blocks_.clear();
    if (clipper_) clipper_->clearStencilNodes();
    nodesComputed_ = dropEnabled_ = false;
    delta_ = 0;
}

void TouchFeedback::calculateNodes() {
    const BlockSet* set = board_ ? board_->getCurrentBlockSet() : nullptr;
    // nodesComputed_ stays false here, so the next drawDropLine tries again.
    if (!set || set->isStopped()) return;
    nodesComputed_ = true;

    const Vec2 ahead = BoardMath::rotateTo(set->getDirection(), {0, up_ ? 1.0f : -1.0f});
    const auto* matrix = BlockMatrix::createForPoints(set->getBlocks(), true);
    for (Block* member : set->getBlocks()) {
        auto* block = dynamic_cast<DisplayBlock*>(member);
        const Vec2 next = member->getGridPosition() + ahead;
        // A block with another of the set ahead of it gets no streak: in a line of three along the
        // way of the drop only the foremost has one, in a line across it all three have.
        if (!block || matrix->get(static_cast<int>(next.x), static_cast<int>(next.y))) continue;

        auto* streak = engine::autoreleased(new GradientSprite);
        muvex::spritehelper::set(streak)->init("gradientbox.png");
        nodehelper::set(streak)
            ->color(Block::getColorRGB(block->getColor()))
            ->opacity(0.7f)
            ->anchor({0.5f, 0})
            ->stw(Block::size)
            ->sy(0)
            ->pos(block->getPositionOnBoard())
            ->add(clipper_->getClippingNode());
        // Both lists grow together, since update pairs them by index.
        streaks_.pushBack(streak);
        blocks_.pushBack(block);
    }
}

void TouchFeedback::update(float) {
    const BlockSet* set = board_ ? board_->getCurrentBlockSet() : nullptr;
    if (!nodesComputed_ || !set || set->isStopped()) return;

    const BlockDirection direction = set->getDirection();
    // A delta of -75 gives -45. rotateTo takes the sign as it is, while draw gets 45, as a
    // positive length runs along the set's direction.
    const float length = STREAK_SHARE * delta_;
    const Vec2 reach = BoardMath::rotateTo(direction, {0, length});
    // The blocks keep moving, so the stencil is built anew on each update.
    clipper_->clearStencilNodes();
    for (std::size_t i = 0; i < streaks_.size(); ++i) {
        const Vec2 from = blocks_[i]->getPosition();
        streaks_[i]->setPosition(from);
        streaks_[i]->draw(direction, -length);
        clipper_->addStencilNodesForLineOnBoard(BoardGrid::convertToGridCoord(from),
                                                BoardGrid::convertToGridCoord(from + reach));
    }
}

void TouchFeedback::showAnimateDrop(float seconds) {
    // dropEnabled_ is false from here on, so canDropDown stays false although the demonstration
    // makes delta_ negative.
    if (!board_ || dropEnabled_ || board_->getActionByTag(DEMONSTRATION_TAG)) return;
    const auto hold = [this](float) {
        // clearNodes sets delta_ to 0, so it has to run before delta_ gets its value.
        if (up_ && nodesComputed_) clearNodes();
        up_ = false;
        delta_ = DEMONSTRATION_LENGTH;
        if (!nodesComputed_) calculateNodes();
    };
    muvex::actionhelper::newaction()
        ->sequence()
        ->updatefunc(seconds, [this](float progress) { drawDropLine(DEMONSTRATION_LENGTH * progress); })
        ->updatefunc(0.25f, hold)
        ->updatefunc(0.25f, [this](float progress) { drawDropLine(DEMONSTRATION_LENGTH * (1 - progress)); })
        ->func([this] { clearNodes(); })
        ->end()
        ->tag(DEMONSTRATION_TAG)
        ->run(board_);
}

}  // namespace quorvel
