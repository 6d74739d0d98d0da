#include "brunquet/controller/FlapLesson.h"

#include "muvex/utils/render/nodehelper.h"

namespace brunquet::controller {

using muvex::nodehelper;

void FlapLesson::begin(engine::Node* scene, const model::Shape* bird, float handAfter) {
    bird_ = bird;
    step_ = bird->getPosition().y;
    handIn_ = handAfter;
    hand_ = view::TappingHand::create();
    nodehelper::set(hand_)->pos(nodehelper::visibler(view::TappingHand::PLACE))->zorder(1)->add(scene);
}

void FlapLesson::update(float dt) {
    if (!hand_) return;
    if (bird_->getPosition().y < step_ - model::CELL) return end();
    handIn_ -= dt;
    if (handIn_ <= 0) hand_->beckon();
}

void FlapLesson::flapped() {
    constexpr int ENOUGH = 3;
    if (++flaps_ % ENOUGH == 0) hideHand(LONG);
}

void FlapLesson::hideHand(float seconds) {
    if (hand_) hand_->rest();
    handIn_ = seconds;
}

void FlapLesson::end() {
    if (const auto hand = std::exchange(hand_, nullptr)) hand->leave();
}

}  // namespace brunquet::controller
