/*
 * show() puts a node over the play and starts every part of the celebration at once; delays set
 * them in order. The hops run on the blocks and the ring on the board's cells, while the pops and
 * the confetti wait as actions on the node itself. The node leaves the scene when the level is
 * unloaded.
 */
#include "quorvel/view/effects/WinEffect.h"

#include "engine/scene/Sprite.h"
#include "muvex/audio/audiohelper.h"
#include "muvex/controller/input/BackKey.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/colorhelper.h"
#include "muvex/utils/render/nodehelper.h"
#include "quorvel/model/QrvEvent.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/model/board/block/DisplayBlock.h"
#include "quorvel/view/QRVGameplayScene.h"
#include "quorvel/view/Running.h"
#include "quorvel/view/screens/Celebration.h"

namespace quorvel {

using engine::Vec2;
using muvex::actionhelper;
using muvex::nodehelper;

namespace {

constexpr int OVER_PLAY = 199;  // and behind every screen and box

constexpr float RING_START = 1.1f;
constexpr float RING_SPEED = 12;  // cells a second
constexpr float RING_GLOW = 0.15f;

constexpr float CONFETTI_START = 1.25f;
constexpr float CONFETTI_SECONDS = 1.75f;  // then the result throws its own

}  // namespace

// The list must not be empty, as the ring takes its colour from the first block. A board and a
// scene must be running.
void WinEffect::show(const BlockList& blocks, BlockDirection direction, float popDelay, float popPause) {
    auto* effect = engine::autoreleased(new WinEffect);
    effect->init();
    nodehelper::set(effect)->name("win")->zorder(OVER_PLAY)->add(running::scene());
    effect->hop(blocks, direction);
    effect->pop(blocks, popDelay, popPause);
    running::scene()->hideWays();  // or the ring would leave their shade behind
    effect->sendRing(BoardMath::getPositionOnBlocks(blocks, {0.5f, 0.5f}), blocks.front()->getColor());
    effect->throwConfetti();
    muvex::backkey::waits(effect);
    nodehelper::set(effect)->registerEventListener(
        QrvEvent::ON_LEVEL_UNLOADED, [effect](muvex::Event*) { effect->removeFromParent(); }, true);
}

// Up is up on the screen, however the board is turned.
void WinEffect::hop(const BlockList& blocks, BlockDirection direction) {
    // The hops are in the board's units, so dividing by its scale keeps their height on the
    // screen: at scale 0.5, 14 becomes 28.
    const Vec2 up = BoardMath::rotateTo(direction, {0, 1}) / running::board()->getScaleY();
    for (Block* block : blocks) {
        auto* display = dynamic_cast<DisplayBlock*>(block);
        if (!display) continue;
        auto* hops = actionhelper::newaction()->sequence()->delay(0.15f);
        hops->moveby(0.2f, up * 14)->easesineout()->moveby(0.2f, up * -14)->easesinein();
        // Both hops return to their start, and they are over after 0.85 seconds, before the ring
        // sets out.
        hops->moveby(0.15f, up * 7)
            ->easesineout()
            ->moveby(0.15f, up * -7)
            ->easesinein()
            ->end()
            ->run(display->getTopSprite());
    }
}

void WinEffect::pop(const BlockList& blocks, float delay, float pause) {
    for (std::size_t i = 0; i < blocks.size(); ++i) {
        // Cell and colour are copied now, so the splash doesn't need the block later. The board is
        // looked up when it is due, and may be gone.
        const auto splash = [cell = blocks[i]->getGridPosition(), color = blocks[i]->getColor()] {
            if (MainGameBoard* board = running::board()) board->getView()->showSplash(cell, color);
            muvex::audiohelper::play("audio/pop.mp3", false, true)->volume(0.5f);
        };
        // With a delay of 0.5 and a pause of 0.1, the third block pops at 0.5 + 0.2 + 0.1 = 0.8
        // seconds.
        const float when = delay + static_cast<float>(i) * pause + 0.1f;
        actionhelper::newaction()->sequence()->delay(when)->func(splash)->end()->run(this);
    }
}

// Each cell lights up as the ring passes.
void WinEffect::sendRing(const Vec2& from, BlockColor color) {
    const engine::ColorRgb glow = muvex::colorhelper::from(Block::getColorRGB(color))->deltargb(60)->get3B();
    const MainGameBoard* board = running::board();
    // The outermost rows and columns are left out: a width of 10 gives x from 1 to 8.
    for (int x = 1; x < board->getWidth() - 1; ++x) {
        for (int y = 1; y < board->getHeight() - 1; ++y) {
            engine::Sprite* cell = board->getBlockCellAt(x, y)->getSprite();
            if (!cell) continue;
            const float distance = Vec2(static_cast<float>(x), static_cast<float>(y)).distance(from);
            // Read before any glow begins, since the cell fades back to this colour.
            const engine::ColorRgb plain = cell->getColor();
            // A cell 6 away starts at 1.1 + 6 / 12 = 1.6 seconds and is plain again at 1.9.
            auto* pass = actionhelper::newaction()->sequence()->delay(RING_START + distance / RING_SPEED);
            pass->tintto(RING_GLOW, glow)->tintto(RING_GLOW, plain)->end()->run(cell);
        }
    }
}

void WinEffect::throwConfetti() {
    // The scene is looked up when the confetti starts, not when it is queued.
    const auto begin = [] { Celebration::throwConfettiOver(running::scene(), CONFETTI_SECONDS); };
    actionhelper::newaction()->sequence()->delay(CONFETTI_START)->func(begin)->end()->run(this);
}

}  // namespace quorvel
