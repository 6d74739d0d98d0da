/*
 * Carries the current piece over the stopped board, one cell for each move of the player. begin()
 * notes the piece's direction, turns the scene to it and adds a pulsing marker; moveBlocks() turns
 * each step into board cells with that same direction and takes it back if it ends on occupied
 * cells.
 */
#include "quorvel/controller/powerups/ManualDragPowerup.h"

#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/view/QRVGameplayScene.h"
#include "quorvel/view/Running.h"

namespace quorvel {

using engine::Vec2;

namespace {

// Turns a step as the player sees it into board cells. With RIGHT, a move left of (−1, 0) becomes
// (0, 1); without a direction the piece stays where it is.
Vec2 toBoard(BlockDirection direction, const Vec2& delta) {
    switch (direction) {
        case BlockDirection::UP:
            return -delta;
        case BlockDirection::DOWN:
            return delta;
        case BlockDirection::RIGHT:
            return {delta.y, -delta.x};
        case BlockDirection::LEFT:
            return {-delta.y, delta.x};
        default:
            return {};
    }
}

}  // namespace

void ManualDragPowerup::begin() {
    PausingPowerup::begin();
    direction_ = running::board()->getBlockSetDirection();
    if (direction_ != BlockDirection::NONE) running::scene()->setBoardFacingRotation(direction_);
    marker_ = muvex::spritehelper::newsprite()->init()->getsprite();
    running::board()->addChild(marker_);
    // 1.25 × 0.8 = 1, so each round ends at the size it began with and the marker doesn't grow.
    muvex::actionhelper::newaction()
        ->forever()
        ->sequence()
        ->scaleby(0.4f, 1.25f)
        ->easesinein()
        ->scaleby(0.4f, 0.8f)
        ->easesineout()
        ->end()
        ->end()
        ->run(marker_);
}

void ManualDragPowerup::moveBlocks(const Vec2& delta) {
    const MainGameBoard* board = running::board();
    BlockSet* set = running::blockSet();
    if (!isActive() || !set) return;
    const Vec2 from = set->getPivot(), to = from + toBoard(direction_, delta);
    const auto place = [set](const Vec2& cell) {
        set->setPosition(static_cast<int>(cell.x), static_cast<int>(cell.y));
    };
    const float last = static_cast<float>(board->getWidth() - 1);
    if (to.x < 0 || to.y < 0 || to.x > last || to.y > last) return;
    // Only a step from free cells onto taken ones is undone. A piece that overlaps already may
    // move on through taken cells, or it could never get out.
    const bool wasFree = board->canOccupyBlocks(set, true);
    place(to);
    if (wasFree && !board->canOccupyBlocks(set, true)) place(from);
    for (Block* block : set->getBlocks()) block->updatePosition();
}

Vec2 ManualDragPowerup::getBlocksetMidpoint() const {
    muvex::Assertion::fail();
    return {};
}

void ManualDragPowerup::end() {
    PausingPowerup::end();
    if (const auto marker = std::exchange(marker_, nullptr)) marker->removeFromParent();
}

}  // namespace quorvel
