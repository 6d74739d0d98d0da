#include "fennoway/view/hud/ScoreCounter.h"

#include <algorithm>

namespace fennoway {

void ScoreCounter::setColor(const engine::ColorRgb& color) {
    if (label_) label_->setColor(color);
}

void ScoreCounter::countTowards(int score) {
    if (!label_) return;
    const int behind = score - displayedScore_;
    label_->setScale(1 + std::min(behind / 200.0f, 0.75f));
    if (behind == 0) return;
    displayedScore_ += behind < 10 ? behind : behind / 10;
    label_->setString(std::to_string(displayedScore_));
}

}  // namespace fennoway
