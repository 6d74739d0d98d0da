/*
 * Puts a circle round the current piece when it has been still for some seconds, and takes it away
 * on the next move. outline_ is both the sprite and the state: while it is set, the count rests.
 * Showing and hiding go through setOutlineVisible, which ignores a request for the state it is
 * already in.
 */
#include "quorvel/controller/coaching/OutlineCurrentBlockSetMonitor.h"

#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "quorvel/model/QrvEvent.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/view/QRVGameplayScene.h"
#include "quorvel/view/Running.h"
#include "quorvel/view/character/CharacterMessageBubble.h"

namespace quorvel {

using muvex::actionhelper;
using muvex::nodehelper;

namespace {

constexpr int OUTLINE_PATIENCE = 5;  // seconds

}  // namespace

// The sprite is a child of the scene and would stay there after the monitor is gone.
OutlineCurrentBlockSetMonitor::~OutlineCurrentBlockSetMonitor() { setOutlineVisible(false); }

void OutlineCurrentBlockSetMonitor::init(QrvGameLevel* level) {
    watch(level);
    const auto rest = [this](muvex::Event*) {
        idleSeconds_ = 0;
        setOutlineVisible(false);
    };
    on(QrvEvent::ON_BLOCK_MOVED, rest);
    on(QrvEvent::ON_BLOCK_MOVED_DOWN, rest);
    every(1, [this](float) { countIdleSecond(); });
}

void OutlineCurrentBlockSetMonitor::countIdleSecond() {
    // With a patience of 5, the sixth call without a move gets through, unless a bubble is shown;
    // the count goes on under it.
    if (outline_ || idleSeconds_++ < OUTLINE_PATIENCE || running::scene()->getCharacterMessageBubble()->isShown())
        return;
    if (!setOutlineVisible(true)) idleSeconds_ = 0;
}

bool OutlineCurrentBlockSetMonitor::setOutlineVisible(bool visible) {
    if (visible == (outline_ != nullptr)) return false;
    if (visible) return showOutline();
    hideOutline();
    return true;
}

bool OutlineCurrentBlockSetMonitor::showOutline() {
    const BlockSet* set = running::blockSet();
    if (!set) return false;
    engine::Rect rect = BoardMath::getWorldRectOfBlocksOnBoard(running::board(), set->getBlocks());
    muvex::recthelper::addPadding(Block::halfSize, rect);
    outline_ = muvex::spritehelper::newsprite("blockSetOutlineCircle.png")->getsprite();
    nodehelper::set(outline_)->scale(0)->opacity(0.5f)->pos({rect.getMidX(), rect.getMidY()})->add(running::scene());
    // The circle gets the diagonal of the padded rectangle as its width, so it reaches round the
    // corners: 30 by 40 gives 50.
    const float scale = nodehelper::getscaleforwidth(outline_, engine::Vec2(rect.size).length());
    actionhelper::newaction()->scaleto(0.25f, scale)->easebackout()->run(outline_);
    return true;
}

void OutlineCurrentBlockSetMonitor::hideOutline() {
    // Cleared before the fade has run, so a new circle can be shown while the old one is still
    // going.
    const auto outline = std::exchange(outline_, nullptr);
    actionhelper::newaction()
        ->sequence()
        ->spawn()
        ->scaleby(0.2f, 1.2f)
        ->easebackin()
        ->fadeout(0.2f)
        ->end()
        ->removeself()
        ->end()
        ->run(outline);
}

}  // namespace quorvel
