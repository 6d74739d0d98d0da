/*
 * Shows a hand that taps and a ring that spreads under its fingertip, in two endless loops of
 * equal length. `beckon` starts the loops and fades the whole node in, `rest` fades it out and
 * then stops them, and `leave` fades it out and removes it. The fades run on this node and the
 * loops on its two children, so either can be stopped without the other.
 */
#include "brunquet/view/TappingHand.h"

#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/spritehelper.h"

#include <utility>

namespace brunquet::view {

using engine::Vec2;
using muvex::actionhelper;
using muvex::nodehelper;
using muvex::spritehelper;

namespace {

constexpr float DOWN = 0.15f, UP = 0.45f, QUICKLY_UP = 0.13f, FADE = 0.3f;  // seconds
constexpr float BREATH = 0.5f;  // after more than one tap, so that they are seen to belong together
constexpr int FADE_TAG = 1;

}  // namespace

TappingHand* TappingHand::create() {
    auto* hand = new TappingHand;
    return engine::created(hand, hand->init());
}

bool TappingHand::init() {
    constexpr Vec2 FINGERTIP(0.385f, 0.93f);
    ring_ = spritehelper::newsprite("brunquet/tapRing.png")->stw(54)->add(this)->get();
    // Anchored at the fingertip, so it is the tip that stays on the ring's middle, at (0, 0), when
    // the hand is pressed down, however the picture is turned.
    hand_ = spritehelper::newsprite("brunquet/tapHand.png")->anchor(FINGERTIP)->stw(70)->rot(-18)->add(this)->get();
    nodehelper::set(this)->name("hand")->cascadeOpacity(true)->opacity(0)->visible(false);
    return Node::init();
}

void TappingHand::beckon(int taps) {
    // While it beckons, further calls change nothing, not even the number of taps.
    if (std::exchange(beckons_, true)) return;
    fadeTo(255);
    constexpr Vec2 LIFTED(10, -12);
    hand_->setPosition(LIFTED);
    auto* press = actionhelper::newaction()->forever()->sequence();
    // Only the last tap rises slowly. Two taps take 0.15 + 0.13 + 0.15 + 0.45 and a breath of 0.5,
    // 1.38 seconds in all; one tap takes 0.6 and has no breath.
    for (int tap = 1; tap <= taps; ++tap)
        press->moveto(DOWN, {})->easesinein()->moveto(tap == taps ? UP : QUICKLY_UP, LIFTED)->easesineinout();
    const float breath = taps > 1 ? BREATH : 0;
    press->delay(breath)->end()->end()->run(hand_);

    ring_->setOpacity(0);
    const float size = ring_->getScale();
    auto* ripple = actionhelper::newaction()->forever()->sequence();
    for (int tap = 1; tap <= taps; ++tap) {
        // Half the rise to spread and half to fade. With the wait of `DOWN`, each ripple lasts as
        // long as its tap, which keeps the two loops in step.
        const float seconds = (tap == taps ? UP : QUICKLY_UP) / 2;
        ripple->scaleto(0, size * 0.5f)
            ->delay(DOWN)
            ->fadein(0)
            ->scaleto(seconds, size)
            ->easesineout()
            ->fadeout(seconds);
    }
    ripple->delay(breath)->end()->end()->run(ring_);
}

void TappingHand::rest() {
    if (std::exchange(beckons_, false)) fadeTo(0);
}

void TappingHand::leave() {
    // Also ends a fade, or a beckoning that was still to come.
    stopAllActions();
    actionhelper::newaction()->sequence()->fadeout(FADE)->removeself()->end()->run(this);
}

void TappingHand::fadeTo(int opacity) {
    // A fade the other way would otherwise go on, and could hide the hand at its end.
    stopActionByTag(FADE_TAG);
    auto* fade = actionhelper::newaction()->sequence()->show()->fadeto(FADE, opacity);
    if (opacity == 0) {
        // The hand taps on while it fades, and the loops end once it can't be seen.
        fade->hide()->func([this] {
            hand_->stopAllActions();
            ring_->stopAllActions();
        });
    }
    fade->end()->tag(FADE_TAG)->run(this);
}

}  // namespace brunquet::view
