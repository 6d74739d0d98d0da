/*
 * Moves a displayed number towards the real score, a step each frame, and drives the star's size,
 * turning and sparks from the distance still to go. The first frame of a run stops the star's old
 * actions, and the first frame without a distance ends the run.
 */
#include "fennoway/view/hud/ScoreCounter.h"

#include "engine/base/Random.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"

#include <algorithm>
#include <cmath>

namespace fennoway {

using engine::Vec2;
using muvex::actionhelper;
using muvex::nodehelper;

ScoreCounter::ScoreCounter(engine::Label* label) : label_(label) {
    if (!label || !label->getParent()) return;
    star_ = label->getParent()->getChildByName("starIcon");
    nextButton_ = label->getParent()->getChildByName("helpIcon");
    if (star_) starScale_ = star_->getScale();
}

void ScoreCounter::setColor(const engine::ColorRgb& color) {
    if (label_) label_->setColor(color);
}

void ScoreCounter::countTowards(int score) {
    if (!label_) return;
    const int behind = score - displayedScore_;
    if (behind == 0) return rest();

    // A tenth of the way, so it slows down near the end: 250 behind gives 25, then 22 of the 225
    // left. Under 10 a tenth would round to 0 and never arrive, so the rest is taken at once, as
    // is a drop in the score.
    const int step = behind < 10 ? behind : behind / 10;
    displayedScore_ += step;
    label_->setString(std::to_string(displayedScore_));
    swell(behind);
    if (!star_) return;
    // The nod from rest() may still be running, and it would fight over the scale and rotation set
    // here.
    if (frames_++ == 0) star_->stopAllActions();
    star_->setRotation(star_->getRotation() + 360 * step / 700.0f);
    if (behind > 150 && frames_ % 4 == 0) throwSpark();
}

void ScoreCounter::swell(int behind) {
    constexpr float GAP = 4, MOST_OF_STAR = 1.4f;  // beyond that it would lie on the clock
    // Grows with the distance: 100 behind gives 1.5, and from 150 on it stays at 1.75. The star
    // already stops at 1.4, which it reaches at 80.
    const float wanted = 1 + std::min(behind / 200.0f, 0.75f);
    if (star_) star_->setScale(starScale_ * std::min(wanted, MOST_OF_STAR));
    if (!nextButton_) return label_->setScale(wanted);
    const float room = nextButton_->getBoundingBox().getMinX() - GAP - label_->getPositionX();
    label_->setScale(std::min(wanted, room / label_->getContentSize().width));
}

// A star looks the same after each fifth of a round.
void ScoreCounter::rest() {
    // Called on each frame without a distance, but the count is zero after the first, so the nod
    // starts once for each run.
    if (std::exchange(frames_, 0) == 0) return;
    label_->setScale(1);
    if (!star_) return;
    // Takes off whole fifths, so the nod turns back less than 72 degrees: from 200 only 56.
    star_->setRotation(std::fmod(star_->getRotation(), 72.0f));
    auto* nod = actionhelper::newaction()->spawn()->scaleto(0.2f, starScale_)->rotateto(0.35f, 0)->easebackout();
    nod->end()->run(star_);
}

void ScoreCounter::throwSpark() const {
    // The angle covers nearly a full round in radians, and the spark flies as far as the star is
    // wide.
    const float angle = engine::uniformFloat(0, 6.28f), way = nodehelper::width(star_);
    auto* picture = muvex::spritehelper::newsprite("sparkle.png")->color(0xF2B90F)->stw(engine::uniformFloat(6, 12));
    engine::Node* spark = picture->pos(star_->getPosition())->zorder(-1)->add(star_->getParent())->get();
    auto* flight = actionhelper::newaction()->sequence()->spawn()->fadeout(0.4f)->easesinein();
    flight->moveby(0.4f, Vec2(std::cos(angle), std::sin(angle)) * way)->easesineout()->end();
    flight->removeself()->end()->run(spark);
}

}  // namespace fennoway
