#include "brunquet/controller/FlapLesson.h"

#include "muvex/utils/render/nodehelper.h"

namespace brunquet::controller {

using muvex::nodehelper;

void FlapLesson::begin(engine::Node* scene) {
    handIn_ = 1.2f;
    hand_ = view::TappingHand::create();
    nodehelper::set(hand_)->pos(nodehelper::visibler(view::TappingHand::PLACE))->zorder(1)->add(scene);
}

void FlapLesson::update(float dt, float way) {
    constexpr float STEP = 32;
    constexpr int ENOUGH_TO_FLY = 4;  // taps: a single one is a hop of one cell, and leads out of no pit
    if (!hand_) return;
    if (farthest_ < 0) farthest_ = way;
    if (way > farthest_ + STEP) {
        farthest_ = way;
        hideHand();
    }
    sinceFlap_ += dt;
    handIn_ -= dt;
    if (handIn_ <= 0) hand_->beckon(ENOUGH_TO_FLY);
}

void FlapLesson::flapped() {
    constexpr float IN_THE_AIR = 0.6f;  // seconds
    constexpr int ENOUGH = 3;
    const bool fliesOn = std::exchange(sinceFlap_, 0) < IN_THE_AIR;
    if (fliesOn || (handIn_ <= 0 && ++flaps_ % ENOUGH == 0)) hideHand();
}

void FlapLesson::hideHand() {
    if (hand_) hand_->rest();
    handIn_ = 6;
}

void FlapLesson::end() {
    if (const auto hand = std::exchange(hand_, nullptr)) hand->leave();
}

}  // namespace brunquet::controller
