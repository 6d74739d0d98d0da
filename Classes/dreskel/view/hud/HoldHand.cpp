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

void HoldHand::beckon() {
    if (!appear("Hold")) return;
    hand_->setScale(LIFTED);
    ring_->setScale(0);
    auto* press = actionhelper::newaction()->forever()->sequence();
    press->scaleto(0.15f, 1)->easesinein()->delay(1.7f)->scaleto(0.15f, LIFTED)->easesineout()->delay(0.15f);
    press->end()->end()->run(hand_);
    auto* ripple = actionhelper::newaction()->forever()->sequence()->delay(0.1f)->scaleto(0.15f, 1)->easebackout();
    ripple->delay(1.6f)->scaleto(0.1f, 0)->delay(0.2f)->end()->end()->run(ring_);
}

void HoldHand::press() {
    if (!appear("Hold")) return;
    hand_->setScale(1);
    ring_->setScale(1);
}

void HoldHand::lift() {
    if (!appear("Let go")) return;
    hand_->setScale(1);
    ring_->setScale(1);
    actionhelper::newaction()->scaleto(0.15f, LIFTED)->easesineout()->run(hand_);
    actionhelper::newaction()->scaleto(0.15f, 0)->run(ring_);
}

bool HoldHand::appear(const char* word) {
    if (gone_ || said_ == word) return false;
    said_ = word;
    word_->setString(word);
    hand_->stopAllActions();
    ring_->stopAllActions();
    setVisible(true);
    fadeTo(255, 0.1f);
    return true;
}

void HoldHand::hide(float seconds) {
    if (!std::exchange(said_, "").empty()) fadeTo(0, seconds);
}

void HoldHand::leave() {
    hide();
    gone_ = true;
}

void HoldHand::fadeTo(int opacity, float seconds) {
    stopActionByTag(FADE_TAG);
    auto* fade = actionhelper::newaction()->sequence()->fadeto(seconds, opacity);
    if (opacity == 0) fade->hide();
    fade->end()->tag(FADE_TAG)->run(this);
}

void HoldHand::praise() {
    word_->stopAllActions();
    word_->setScale(1);
    actionhelper::newaction()->sequence()->scaleto(0.1f, 1.25f)->scaleto(0.15f, 1)->easesineout()->end()->run(word_);
}

}  // namespace dreskel
