#include "dreskel/view/hud/LapCountingScoreBar.h"

#include "dreskel/view/hud/Lettering.h"
#include "muvex/utils/render/nodehelper.h"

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
    const std::string text = std::to_string(score_) + "/" + std::to_string(maxScore_);

    // The text keeps its middle, but swells from its left end, or the edge of the screen would cut it.
    label_->setScale(1);
    muvex::nodehelper::set(label_)->moveAnchor({0.5f, 0.5f});
    label_->setString(text);
    muvex::nodehelper::set(label_)->moveAnchor({0, 0.5f});
    lettering::bounceTo(label_, text, isLast ? 3 : 1);
}

}  // namespace dreskel
