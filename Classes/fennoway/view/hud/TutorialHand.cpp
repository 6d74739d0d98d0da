/*
 * Shows a move with a hand sprite on the board. Each round glides to the start, moves to the
 * target in a second and then calls showHandMovement() again, so the loop lives in the hand's own
 * actions and stopping those ends it.
 */
#include "fennoway/view/hud/TutorialHand.h"

#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace fennoway {

using engine::Vec2;
using muvex::actionhelper;

TutorialHand::TutorialHand(shapes::BoardLayer* board) : board_(board) {
    muvex::nodehelper* hand = muvex::spritehelper::newsprite("hand.png")->stw(35)->anchor({0, 1})->opacity(0);
    hand_ = hand->name("hand")->zorder(4)->add(board)->center(nullptr)->getsprite();
}

TutorialHand::~TutorialHand() {
    // The running actions call back into this object, so they have to stop before it is gone. The
    // board still holds the hand as a child, which lets it fade out afterwards.
    hand_->stopAllActions();
    if (hand_->isRunning()) actionhelper::newaction()->sequence()->fadeout(0.25f)->removeself()->end()->run(hand_);
}

void TutorialHand::stop() {
    hand_->stopAllActions();
    actionhelper::newaction()->fadeout(0.2f)->run(hand_);
}

void TutorialHand::showHandMovement(std::function<Vec2()> start, const Vec2& target) {
    // With the start on the target there is nothing to show, so the hand turns invisible. The
    // rounds go on, and it comes back once the start differs.
    const bool hasWay = start() != target;
    actionhelper* steps = actionhelper::newaction()->sequence();
    steps->spawn()->moveto(0.25f, board_->convertGridToWorld(start()))->fadeto(0.25f, hasWay ? 255 : 0)->end();

    // Measured only now: at the start of a level the board is still sinking into its place.
    const auto point = [=, this] {
        const Vec2 from = board_->convertGridToWorld(start()), to = board_->convertGridToWorld(target);
        hand_->setPosition(from);
        if (hasWay) drawTrail(from, to);
        const auto again = [=, this] { showHandMovement(start, target); };
        actionhelper::newaction()->sequence()->moveto(1, to)->func(again)->end()->run(hand_);
    };
    steps->func(point)->end()->run(hand_);
}

void TutorialHand::drawTrail(const Vec2& from, const Vec2& to) {
    const Vec2 way = to - from;
    muvex::nodehelper* line =
        muvex::nodehelper::newscale9sprite("very-small")->size(20)->scale(0.5f)->anchor({0, 0.5f});
    engine::Node* trail = line->color(0, 0, 0)->opacity(0.25f)->pos(from)->zorder(1)->add(board_)->get();
    // Quarter turns only, and any sideways part wins over up or down. Positive angles turn
    // clockwise, so 90 points down.
    trail->setRotation(way.x != 0 ? (way.x < 0 ? 180 : 0) : (way.y < 0 ? 90 : -90));
    // The line is drawn at half scale, so it grows to twice the length, in the same second that
    // the hand needs for the way. It gets at least 10 long.
    actionhelper* steps = actionhelper::newaction()->sequence()->resizeto(1, 2 * std::max(way.length(), 10.0f), 20);
    steps->fadeout(0.25f)->removeself()->end()->run(trail);
}

}  // namespace fennoway
