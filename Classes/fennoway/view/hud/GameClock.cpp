/*
 * Counts whole seconds down on a game loop and shows them on a label. The label comes with the
 * reset, which has to be called before the start. The loop's entry belongs to that label and lasts
 * while the label has a parent.
 */
#include "fennoway/view/hud/GameClock.h"

#include "fennoway/view/Palette.h"
#include "muvex/utils/Assertion.h"

namespace fennoway {

void GameClock::reset(engine::Label* label, int totalSeconds) {
    label_ = label;
    totalSeconds_ = remainingSeconds_ = totalSeconds;
    updateTimeLabel();
}

void GameClock::start(muvex::MainGameLoop* loop, Listener listener) {
    if (!muvex::Assertion::make(label_ != nullptr)) return;
    auto* ticking = muvex::LoopableAdditionContext<float>::create();
    ticking->owner = label_;
    ticking->interval = 1;
    ticking->existenceTest = [label = label_.get()] { return label->getParent() != nullptr; };
    // Holds a bare `this`, so the clock has to outlive its entry in the loop.
    ticking->callback = [this, listener = std::move(listener)](float) { tick(listener); };
    loop->addUpdatable(ticking);
}

void GameClock::tick(const Listener& listener) {
    if (remainingSeconds_ < 0 || listener.isHeld()) return;
    // From 0 the count goes to -1 and reports the end. Later ticks stop at the check above, so it
    // is reported once unless time is added.
    if (--remainingSeconds_ < 0) return listener.onTimeUp();
    updateTimeLabel();
    if (remainingSeconds_ == 120 || remainingSeconds_ == 30) listener.onReminder();
}

void GameClock::updateTimeLabel() {
    if (!label_) return;
    const int seconds = remainingSeconds_ % 60;
    label_->setString(std::to_string(remainingSeconds_ / 60) + (seconds < 10 ? ":0" : ":") + std::to_string(seconds));
    label_->setColor(getColor());
}

engine::ColorRgb GameClock::getColor() const {
    constexpr engine::ColorRgb GREEN = rgb(0x00A651), ORANGE = rgb(0xF5813C), RED = rgb(0xEF4136);
    // Counts in halves of the total. Of 180 seconds, 135 give 1.5, midway between orange and
    // green, and 45 give 0.5, midway between red and orange. The lower bound of 1 avoids a
    // division by zero for totals of 0 or 1.
    const float halves = std::clamp(static_cast<float>(remainingSeconds_) / std::max(totalSeconds_ / 2, 1), 0.0f, 2.0f);
    return halves > 1 ? blend(ORANGE, GREEN, halves - 1) : blend(RED, ORANGE, halves);
}

}  // namespace fennoway
