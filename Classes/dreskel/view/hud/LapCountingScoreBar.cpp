#include "dreskel/view/hud/LapCountingScoreBar.h"

#include "dreskel/view/hud/Lettering.h"

namespace dreskel {

namespace {

constexpr engine::ColorRgb LAST_LAP{255, 201, 60};

}  // namespace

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
    const bool isLast = score_ == maxScore_ && maxScore_ > 1;
    label_->setColor(isLast ? LAST_LAP : engine::ColorRgb::WHITE);
    lettering::bounceTo(label_, std::to_string(score_) + "/" + std::to_string(maxScore_), isLast ? 3 : 1);
}

}  // namespace dreskel
