#include "brunquet/controller/FlapLesson.h"

#include "muvex/utils/render/spritehelper.h"

#include <utility>

namespace brunquet::controller {

using engine::Vec2;
using muvex::nodehelper;
using muvex::spritehelper;

namespace {

constexpr float FADE = 0.3f;  // seconds
constexpr Vec2 BELOW_THE_FLIGHT(0.62f,
                                0.19f);  // in fractions of the screen: clear of all that the bird may fly through

}  // namespace

void FlapLesson::begin(engine::Node* scene) {
    handIn_ = 1.2f;
    constexpr Vec2 FINGERTIP(0.385f, 0.93f);
    engine::Node* ring = spritehelper::newsprite("brunquet/tapRing.png")->stw(54)->get();
    engine::Node* hand = spritehelper::newsprite("brunquet/tapHand.png")->anchor(FINGERTIP)->stw(70)->rot(-18)->get();
    hand_ = common::PressingHand::create(hand, ring, {.by = {10, -12}});
    nodehelper::set(hand_)->name("hand")->pos(nodehelper::visibler(BELOW_THE_FLIGHT))->zorder(1)->add(scene);
}

void FlapLesson::update(float dt, float way) {
    constexpr float STEP = 32;
    if (!hand_) return;
    if (farthest_ < 0) farthest_ = way;
    if (way > farthest_ + STEP) {
        farthest_ = way;
        hideHand();
    }
    sinceFlap_ += dt;
    handIn_ -= dt;
    if (handIn_ <= 0) showHand();
}

void FlapLesson::flapped() {
    constexpr float IN_THE_AIR = 0.6f;  // seconds
    constexpr int ENOUGH = 3;
    const bool fliesOn = std::exchange(sinceFlap_, 0) < IN_THE_AIR;
    if (fliesOn || (handIn_ <= 0 && ++flaps_ % ENOUGH == 0)) hideHand();
}

// Four taps: a single one is a hop of one cell, and leads out of no pit. With a longer breath after them, whoever taps
// along would sink back as far as he has risen.
void FlapLesson::showHand() {
    if (std::exchange(beckons_, true)) return;
    constexpr common::PressingHand::Press TAP{.up = 0.13f}, LAST{.up = 0.45f};
    hand_->repeat({TAP, TAP, TAP, LAST});
    hand_->fadeTo(255, FADE);
}

void FlapLesson::hideHand() {
    if (std::exchange(beckons_, false)) hand_->fadeTo(0, FADE);
    handIn_ = 6;
}

void FlapLesson::end() {
    if (const auto hand = std::exchange(hand_, nullptr)) hand->leave(FADE);
}

}  // namespace brunquet::controller
