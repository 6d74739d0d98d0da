/*
 * Moves a hand picture between two poses, pressed and lifted, and lets a ring ripple open at each
 * touch. create() takes the pressed pose from the hand as it was given; the lifted one is worked
 * out from that each time, so repeated calls don't drift. Movement runs on the hand, the ripple on
 * the ring and fades on the node that holds both, so stopping one kind leaves the others going.
 */
#include "common/view/PressingHand.h"

#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/nodehelper.h"

namespace common {

using muvex::actionhelper;

namespace {

constexpr int FADE_TAG = 1;

}  // namespace

PressingHand* PressingHand::create(Node* hand, Node* ring, const Lifted& lifted) {
    auto* pressing = engine::autoreleased(new PressingHand);
    pressing->init();
    pressing->lifted_ = lifted;
    // The ring goes in first so that the hand lies over it.
    if (ring) muvex::nodehelper::set(ring)->add(pressing);
    pressing->ring_ = ring;
    pressing->ringSize_ = ring ? ring->getScale() : 1;
    muvex::nodehelper::set(hand)->add(pressing);
    pressing->hand_ = hand;
    pressing->place_ = hand->getPosition();
    pressing->size_ = hand->getScale();
    muvex::nodehelper::set(pressing)->cascadeOpacity(true)->opacity(0)->visible(false);
    pressing->rest();
    return pressing;
}

void PressingHand::press(float seconds) {
    // Also ends a repeat(), whose endless rhythm runs on the hand too.
    hand_->stopAllActions();
    auto* down = actionhelper::newaction()->spawn()->moveto(seconds, place_)->ease(lifted_.ease);
    down->scaleto(seconds, size_)->ease(lifted_.ease)->end()->run(hand_);
    showTouch(true);
}

void PressingHand::lift(float seconds) {
    hand_->stopAllActions();
    auto* up = actionhelper::newaction()->spawn()->moveto(seconds, place_ + lifted_.by)->ease(lifted_.ease);
    up->scaleto(seconds, size_ * lifted_.scale)->ease(lifted_.ease)->end()->run(hand_);
    showTouch(false);
}

void PressingHand::repeat(const std::vector<Press>& presses, const std::function<void()>& onTouch) {
    rest();
    auto* rhythm = actionhelper::newaction()->forever()->sequence();
    for (const Press& press : presses) {
        rhythm->spawn()->moveto(press.down, place_)->ease(lifted_.ease);
        rhythm->scaleto(press.down, size_)->ease(lifted_.ease)->end();
        rhythm->func([this, onTouch] {
            showTouch(true);
            if (onTouch) onTouch();
        });
        rhythm->delay(press.held)->func([this] { showTouch(false); });
        rhythm->spawn()->moveto(press.up, place_ + lifted_.by)->ease(lifted_.ease);
        // One press with the default times takes 0.15 + 0 + 0.15 + 0 = 0.3 seconds, then the next
        // in the list begins.
        rhythm->scaleto(press.up, size_ * lifted_.scale)->ease(lifted_.ease)->end()->delay(press.pause);
    }
    rhythm->end()->end()->run(hand_);
}

void PressingHand::rest() {
    hand_->stopAllActions();
    hand_->setPosition(place_ + lifted_.by);
    hand_->setScale(size_ * lifted_.scale);
    if (!ring_) return;
    ring_->stopAllActions();
    ring_->setOpacity(0);
}

// The ring opens like a ripple, and goes slower than the finger.
void PressingHand::showTouch(bool touches) {
    constexpr float OPENING = 0.15f, FADING = 0.25f;
    if (!ring_) return;
    if (!touches) {
        // The opening isn't stopped, so after a very short touch the ring still grows to its full
        // size while it fades.
        actionhelper::newaction()->fadeout(FADING)->run(ring_);
        return;
    }
    ring_->stopAllActions();
    ring_->setOpacity(255);
    ring_->setScale(ringSize_ / 2);
    actionhelper::newaction()->scaleto(OPENING, ringSize_)->easesineout()->run(ring_);
}

void PressingHand::fadeTo(int opacity, float seconds) {
    // An earlier fade to 0 would otherwise still hide the hand and stop its rhythm after a new
    // fade in has begun.
    stopActionByTag(FADE_TAG);
    setVisible(true);
    auto* fade = actionhelper::newaction()->sequence()->fadeto(seconds, opacity);
    if (opacity == 0) fade->hide()->func([this] { rest(); });
    fade->end()->tag(FADE_TAG)->run(this);
}

void PressingHand::leave(float seconds) {
    stopActionByTag(FADE_TAG);
    actionhelper::newaction()->sequence()->fadeout(seconds)->removeself()->end()->run(this);
}

}  // namespace common
