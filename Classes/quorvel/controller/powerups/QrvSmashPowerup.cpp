/*
 * Lets the player aim a glove over the stopped board and strike four lanes of blocks with it.
 * begin() puts the glove over the middle column and listens for the move inputs, which shift
 * column_ and the picture together. smashBlocks() works out where each lane starts for the
 * direction the piece has at that moment, pierces the board there, sends the glove off and
 * deactivates. If the power-up ends without a strike, end() removes the glove instead.
 */
#include "quorvel/controller/powerups/QrvSmashPowerup.h"

#include "muvex/model/events/EventDispatcher.h"
#include "muvex/utils/TimerUtils.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "quorvel/model/QrvEvent.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/view/QRVGameplayScene.h"
#include "quorvel/view/Running.h"

#include <algorithm>

namespace quorvel {

using muvex::actionhelper;
using muvex::EventDispatcher;

namespace {

constexpr int MARGIN = 3;            // columns on either side where the glove doesn't go
constexpr int REACH = 4;             // columns
constexpr std::int64_t REST = 1000;  // milliseconds

// Where the blow through a column begins, counted from the glove as the player sees it.
engine::Vec2 findStart(BlockDirection direction, int boardWidth, int column, int lane) {
    const auto there = static_cast<float>(column + lane);
    // Counts from the other side of the board. With a width of 21 and column 10, lanes 0 to 3 give
    // 8 to 11 here, and 10 to 13 in the line above.
    const auto mirrored = static_cast<float>(boardWidth - column - 3 + lane);
    switch (direction) {
        case BlockDirection::UP:
            return {mirrored, 1};
        case BlockDirection::RIGHT:
            return {1, mirrored};
        case BlockDirection::LEFT:
            return {1, there};
        default:
            return {there, 1};
    }
}

}  // namespace

void QrvSmashPowerup::begin() {
    PausingPowerup::begin();
    activatedAt_ = muvex::TimerUtils::getTimeTick();
    column_ = running::board()->getWidth() / 2;
    glove_ = muvex::spritehelper::newsprite("boxingglove.png")->getsprite();
    running::scene()->addChild(glove_);
    placeGlove();
    // The two moves cancel out, so after each round the glove is back at the height that
    // placeGlove() gave it.
    actionhelper::newaction()
        ->forever()
        ->sequence()
        ->moveby(0.4f, engine::Vec2(0, -15))
        ->easeexpin()
        ->moveby(0.4f, engine::Vec2(0, 15))
        ->easeexpout()
        ->end()
        ->end()
        ->run(glove_);
    EventDispatcher::registerListener(QrvEvent::ON_INPUT_MOVE_BLOCK_RIGHT, this,
                                      [this](muvex::Event*) { moveGlove(1); });
    EventDispatcher::registerListener(QrvEvent::ON_INPUT_MOVE_BLOCK_LEFT, this,
                                      [this](muvex::Event*) { moveGlove(-1); });
}

void QrvSmashPowerup::moveGlove(int columns) {
    // A board 21 wide keeps the column within 3 to 18. std::clamp needs its lower bound not to
    // exceed the upper one, so the board must be at least 6 wide.
    column_ = std::clamp(column_ + columns, MARGIN, running::board()->getWidth() - MARGIN);
    const MainGameBoard* board = running::board();
    const float fromMiddle = Block::size * static_cast<float>(column_) - board->getContentSize().width / 2;
    // The glove is a child of the scene, not of the board, so the board's position and scale have
    // to be worked in by hand.
    glove_->setPositionX(board->getPositionX() + fromMiddle * board->getScaleX());
}

void QrvSmashPowerup::placeGlove() {
    // Moving by no columns only brings the picture to column_.
    moveGlove(0);
    glove_->setPositionY(running::board()->getPositionY() + muvex::nodehelper::height(running::board()) / 2 - 20);
}

void QrvSmashPowerup::smashBlocks() {
    MainGameBoard* board = running::board();
    if (!isActive() || !board || muvex::TimerUtils::getTimeTick() - activatedAt_ < REST) return;
    const BlockDirection direction = board->getBlockSetDirection();
    for (int lane = 0; lane < REACH; ++lane) {
        const engine::Vec2 start = findStart(direction, board->getWidth(), column_, lane);
        board->piercePath(start, static_cast<int>(direction), -1);
    }
    // Taken out of the member before deactivate(), or end() would remove the glove at once and
    // nobody would see it fly.
    const auto glove = std::exchange(glove_, nullptr);
    // The bobbing runs forever and would otherwise mix with the flight.
    glove->stopAllActions();
    actionhelper::newaction()->sequence()->moveby(0.5f, engine::Vec2(0, -550))->removeself()->end()->run(glove);
    deactivate();
}

void QrvSmashPowerup::end() {
    PausingPowerup::end();
    // moveGlove() uses the glove without a check, so the inputs must be cut off when it goes.
    EventDispatcher::deleteListeners(this);
    if (const auto glove = std::exchange(glove_, nullptr)) glove->removeFromParent();  // it hasn't struck
}

}  // namespace quorvel
