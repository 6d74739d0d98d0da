#include "dreskel/view/hud/LapCountingScoreBar.h"

#include "dreskel/view/hud/Lettering.h"

namespace dreskel {

LapCountingScoreBar* LapCountingScoreBar::create() {
    auto* bar = new LapCountingScoreBar;
    return engine::created(bar, bar->init());
}

bool LapCountingScoreBar::init() {
    label_ = lettering::withShadow("0");
    return Widget::init();
}

void LapCountingScoreBar::setScore(int score, int maxScore) {
    score_ = score;
    maxScore_ = maxScore;
    updateLabel();
}

void LapCountingScoreBar::updateLabel() {
    lettering::bounceTo(label_, std::to_string(score_) + "/" + std::to_string(maxScore_));
}

}  // namespace dreskel
