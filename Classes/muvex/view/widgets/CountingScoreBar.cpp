/*
 * Sends every change of the score through setScore(), which writes the number into the label,
 * doubles its size and lets it bounce back. The score is stored even without a label, and
 * decrement() can take it below zero.
 */
#include "muvex/view/widgets/CountingScoreBar.h"

#include "engine/scene/Label.h"
#include "muvex/utils/Assertion.h"
#include "muvex/utils/render/ActionUtils.h"

namespace muvex {

bool CountingScoreBar::init(engine::Label* label) {
    if (!Widget::init()) return false;
    label_ = label;
    return true;
}

void CountingScoreBar::setScore(int score) {
    score_ = score;
    updateLabel();
}

void CountingScoreBar::increment(int points) { setScore(score_ + points); }
void CountingScoreBar::decrement() { setScore(score_ - 1); }

void CountingScoreBar::updateLabel() {
    if (!Assertion::make(label_ != nullptr)) return;
    label_->setString(std::to_string(score_));
    label_->setScale(2);
    actionhelper::newaction()->scaleto(0.25f, 1)->easebounceout()->run(label_);
}

}  // namespace muvex
