/*
 * Shows a hand that presses and lifts in a loop beside a ring that marks the touch. Both hang
 * below one node, whose opacity makes them pale together. setActive starts two separate loops that
 * stay in step only because they last equally long.
 */
#include "sklenta/view/HintHand.h"

#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/spritehelper.h"

namespace sklenta::view {

using muvex::actionhelper;
using muvex::nodehelper;

HintHand* HintHand::create() {
    auto* hand = new HintHand;
    return engine::created(hand, hand->init());
}

bool HintHand::init() {
    constexpr engine::Vec2 TIP(0.29f, 0.78f);  // of the finger, in its picture
    Node* finger = nodehelper::set(Node::create())->name("finger")->add(this)->get();
    ring_ = muvex::spritehelper::newsprite("fingerRing.png")->add(finger)->get();
    // Anchored at the fingertip, so the tip stays on the ring while the hand changes its size.
    hand_ = muvex::spritehelper::newsprite("hand.png")->anchor(TIP)->add(finger)->get();
    nodehelper::set(finger)->cascadeOpacity(true);
    return Node::init();
}

void HintHand::setActive(bool active) {
    constexpr float DOWN = 1.6f, UP = 0.4f, MOVE = 0.15f;  // seconds
    nodehelper::set(getChildByName("finger"))->opacity(active ? 1.0f : 0.1f);
    // Back to a known state first, or a second call would run new loops on top of the old.
    for (Node* part : {hand_, ring_}) part->stopAllActions();
    hand_->setScale(1);
    ring_->setVisible(true);
    if (!active) return;

    auto* press = actionhelper::newaction()->forever()->sequence();
    // 0.15 + 1.45 + 0.15 + 0.25 makes 2 seconds, as do 1.6 + 0.4 for the ring, which vanishes just
    // as the hand begins to lift.
    press->scaleto(MOVE, 0.9f)->delay(DOWN - MOVE)->scaleto(MOVE, 1)->delay(UP - MOVE)->end()->end()->run(hand_);
    auto* touch = actionhelper::newaction()->forever()->sequence();
    touch->show()->delay(DOWN)->hide()->delay(UP)->end()->end()->run(ring_);
}

}  // namespace sklenta::view
