/*
 * Lengthens the board's fall interval and darkens it, with two pictures on top, until the clock
 * has turned once. That turn is the timer as well: its last step calls reloadState(), which
 * deactivates the power-up and so leads to end().
 */
#include "quorvel/controller/powerups/SlowMoPowerup.h"

#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "quorvel/QRVGameplaySession.h"
#include "quorvel/model/Running.h"
#include "quorvel/model/board/MainGameBoard.h"

namespace quorvel {

namespace {

constexpr int SLOW_FALL = 150;  // frames for each step
constexpr float DURATION = 10;  // seconds

engine::Sprite* addOverBoard(const char* picture) {
    MainGameBoard* board = running::board();
    auto* sprite = muvex::spritehelper::newsprite(picture)->getsprite();
    muvex::nodehelper::set(sprite)->pos(board->getPosition())->add(board->getParent());
    return sprite;
}

}  // namespace

SlowMoPowerup::~SlowMoPowerup() {
    // Deactivating needs the session's objects, so it is left out once the session is gone. It has
    // to happen in this destructor, as a base one could no longer reach this end().
    if (QRVGameplaySession::getInstance()) reloadState();
}

void SlowMoPowerup::begin() {
    MainGameBoard* board = running::board();
    fallInterval_ = board->getFallInterval();
    board->setFallInterval(SLOW_FALL);
    board->setColor({140, 140, 140});
    block_ = addOverBoard("slowmoblock.png");
    clock_ = addOverBoard("slowmoclockcue.png");
    muvex::actionhelper::newaction()
        ->sequence()
        ->rotateby(DURATION, 360)
        ->func([this] { reloadState(); })
        ->end()
        ->run(clock_);
}

void SlowMoPowerup::end() {
    for (auto* sprite : {&block_, &clock_}) {
        if (const auto leaving = std::exchange(*sprite, nullptr)) leaving->removeFromParent();
    }
    MainGameBoard* board = running::board();
    if (!board) return;
    // Only the fall interval was remembered; the colour goes to white whatever it was before.
    board->setColor(engine::ColorRgb::WHITE);
    board->setFallInterval(fallInterval_);
}

}  // namespace quorvel
