/*
 * Draws a hand, a ring at its fingertip and a word, and switches them between pressed and lifted.
 * press() and lift() act only when presses_ changes, so repeated calls don't restart the actions.
 * It starts unseen, as after a lift.
 */
#include "dreskel/view/hud/HoldHand.h"

#include "dreskel/view/hud/Lettering.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/spritehelper.h"

#include <utility>

namespace dreskel {

using namespace muvex;

namespace {

constexpr float LIFTED = 1.3f;  // times its size, when it is nearer to the eye
constexpr int FADE_TAG = 1;

}  // namespace

HoldHand* HoldHand::create() {
    auto* hand = new HoldHand;
    return engine::created(hand, hand->init());
}

bool HoldHand::init() {
    setName("finger");
    ring_ = spritehelper::newsprite("Gameplay/Tutorial/fingerRing.png")->add(this)->get();
    // Its tip is the point that it presses on.
    hand_ = spritehelper::newsprite("Gameplay/Tutorial/fingerGuide.png")->anchor({0.29f, 0.78f})->add(this)->get();
    word_ = lettering::withShadow("Hold");
    nodehelper::set(word_)->pos({0, 34})->name("hold")->add(this);
    nodehelper::set(this)->cascadeCandO(true);
    setOpacity(0);
    setVisible(false);
    return Node::init();
}

void HoldHand::press() {
    if (std::exchange(presses_, true) || gone_) return;
    word_->setString("Hold");
    moveFinger(1, 1);
    setVisible(true);
    fadeTo(255, 0.1f);
}

void HoldHand::lift() {
    if (!std::exchange(presses_, false) || gone_) return;
    word_->setString("Let go");
    moveFinger(LIFTED, 0);
    fadeTo(0, 0.6f);
}

void HoldHand::leave() {
    // Before gone_ is set, since lift() shows nothing afterwards.
    lift();
    gone_ = true;
}

void HoldHand::moveFinger(float scale, float ringScale) {
    for (const auto& [node, size] : {std::pair(hand_, scale), {ring_, ringScale}}) {
        // An earlier move may still run, and two scalings at once would pull the node to different
        // sizes.
        node->stopAllActions();
        actionhelper::newaction()->scaleto(0.15f, size)->easesineout()->run(node);
    }
}

void HoldHand::fadeTo(int opacity, float seconds) {
    // Ends a fade that is still under way. Otherwise the hide() after a fade of 0.6 seconds would
    // take away a hand that was pressed again in the meantime.
    stopActionByTag(FADE_TAG);
    auto* fade = actionhelper::newaction()->sequence()->fadeto(seconds, opacity);
    if (opacity == 0) fade->easesinein()->hide();
    fade->end()->tag(FADE_TAG)->run(this);
}

}  // namespace dreskel
