/*
 * Leads the player through a found hint with a picture of a finger. leadOnceFound() puts the node
 * into the scene, where it waits unseen until the success event calls begin(). From then on
 * update() trails the piece and lights the cells where it will land, while drop events flick the
 * finger. wave() ends it all as soon as the set has stopped or is gone, or the board or its
 * control is no longer the one remembered at the start.
 */
#include "quorvel/view/character/HintGlove.h"

#include "engine/scene/Sprite.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "quorvel/model/QrvEvent.h"
#include "quorvel/model/board/BoardControl.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/view/QRVGameplayScene.h"
#include "quorvel/view/Running.h"
#include "quorvel/view/flow/LevelFlow.h"

namespace quorvel {

using engine::Vec2;
using muvex::actionhelper;
using muvex::nodehelper;

namespace {

constexpr int OVER_BOARD = 100;
constexpr float SLANT = -14;  // degrees
constexpr float FLICK = 40;   // units

engine::Node* getLessonHand() { return running::scene()->getChildByName("lessonHand"); }

}  // namespace

HintGlove::HintGlove() : board_(running::board()), autopilot_(running::board()->getControl()) {}

void HintGlove::leadOnceFound() {
    // The constructor calls getControl() on the board, so there has to be one.
    if (!running::board()) return;
    auto* glove = engine::autoreleased(new HintGlove);
    glove->init();
    nodehelper::set(glove)->name("hintGlove")->zorder(OVER_BOARD)->add(running::scene());
    glove->listen();
}

void HintGlove::listen() {
    nodehelper::set(this)->registerEventListener(
        QrvEvent::ON_HINT_AUTOCOMPLETE_SUCCESS, [this](muvex::Event*) { begin(); }, true);
    nodehelper::set(this)->registerEventListener(
        QrvEvent::ON_BOARD_DROP_BLOCK_DOWN, [this](muvex::Event*) { flick(-FLICK); }, true);
    nodehelper::set(this)->registerEventListener(
        QrvEvent::ON_BOARD_DROP_BLOCK_UP, [this](muvex::Event*) { flick(FLICK); }, true);
    scheduleUpdate();
}

void HintGlove::begin() {
    // Only the first success event counts; a later one would add a second hand.
    if (std::exchange(found_, true)) return;
    if (engine::Node* other = getLessonHand()) other->setVisible(false);  // one is enough
    hand_ = muvex::spritehelper::newsprite("finger.png")->getsprite();
    nodehelper::set(hand_)->anchor({0.5f, 1})->rot(SLANT)->sth(0.3f * nodehelper::vs.height)->opacity(0)->add(this);
    setPosition(running::scene()->boardCenter + Vec2(nodehelper::vs.width / 2, -100));
    actionhelper::newaction()->fadein(0.2f)->run(hand_);
}

void HintGlove::update(float) {
    const BlockSet* set = running::board() == board_ ? running::blockSet() : nullptr;
    if (!set || set->isStopped() || board_->getControl() != autopilot_) return wave();
    if (!found_) return;

    const engine::Rect piece = BoardMath::getWorldRectOfBlocksOnBoard(board_, set->getBlocks());
    // Covers a fifth of the remaining way on each update: a gap of 100 shrinks to 80, then 64. The
    // aim is the middle of the piece's lower edge.
    setPosition(getPosition().lerp({piece.getMidX(), piece.getMinY()}, 0.2f));
    const bool drops = BlockSolver::isDrop(autopilot_->getNextMove());
    const bool comesToRest = !board_->isBlockSpeedFalling() && board_->isUpdateEnabled();
    // Lights up only when the condition becomes true, not on each update while it holds. Once it
    // has been false, the next landing can be lit.
    if (drops && comesToRest && !landingLit_) lightLanding();
    landingLit_ = drops && comesToRest;
}

void HintGlove::lightLanding() {
    for (const Vec2& cell : autopilot_->getNextPlace()) {
        auto* light = muvex::spritehelper::newsprite("blockFrame.png")->getsprite();
        nodehelper::set(light)->stw(Block::size)->opacity(0)->pos(Block::middleOf(cell));
        // The lights belong to the board, whose cells they mark. Removing the glove doesn't take
        // them along, so wave() has to put them out itself.
        nodehelper::helper()->zorder(OVER_BOARD)->add(board_);
        actionhelper::newaction()->fadein(0.08f)->run(light);
        lights_.pushBack(light);
    }
}

void HintGlove::putOutLights() {
    // The list is emptied at once and can take new lights while the old ones fade and remove
    // themselves.
    for (const auto& light : std::exchange(lights_, {})) {
        light->stopAllActions();
        actionhelper::newaction()->sequence()->fadeout(0.1f)->removeself()->end()->run(light);
    }
}

void HintGlove::flick(float way) {
    putOutLights();
    if (!hand_ || leaving_) return;
    // Moves the hand within the glove, there and back by the same distance, so it doesn't disturb
    // the trailing in update().
    auto* there = actionhelper::newaction()->sequence()->moveby(0.12f, {0, way})->easesineout();
    there->moveby(0.25f, {0, -way})->easesineinout()->end()->run(hand_);
}

// It has shown enough.
void HintGlove::wave() {
    // update() comes here again on each call while the glove is leaving; only the first may start
    // the farewell.
    if (std::exchange(leaving_, true)) return;
    putOutLights();
    // The hint was never found, so there is nothing to wave with.
    if (!hand_) return removeFromParent();
    engine::Node* other = getLessonHand();
    if (other && !flow::levels()->isNotPlaying()) other->setVisible(true);  // it goes on from here
    auto* bye = actionhelper::newaction()->sequence();
    // Each swing adds up to zero, 10 - 20 + 10, and ends at the angle it began with.
    for (int i = 0; i < 2; ++i) bye->rotateby(0.05f, 10)->rotateby(0.1f, -20)->rotateby(0.05f, 10);
    bye->moveby(0.3f, {nodehelper::vs.width, 0})->easesinein()->removeself()->end()->run(this);
}

}  // namespace quorvel
