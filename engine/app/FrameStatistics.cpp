/*
 * Counts pictures over half a second or more to get a rate, and shows it with the renderer's
 * counts in a label. The counts are read before the label is visited, so its own drawing is not in
 * them.
 */
#include "engine/app/FrameStatistics.h"

#include "engine/base/Clock.h"
#include "engine/render/Screen.h"

#include <cstdio>

namespace engine {

FrameStatistics::FrameStatistics()
    : label_(Label::create("", "", 10, Label::Align::Left)), countedSince_(Clock::micros()) {
    label_->setAnchorPoint({0, 0});
    label_->enableOutline(ColorRgba(0, 0, 0, 255), 1);
}

void FrameStatistics::draw(Renderer& renderer) {
    constexpr std::int64_t SPAN = 500'000;  // microseconds: a figure that changes more often can't be read
    ++pictures_;
    const std::int64_t passed = Clock::micros() - countedSince_;
    // A negative span means that the clock was set back; counting then starts again from the new
    // time. 30 pictures in 500,000 microseconds give 60.
    if (passed >= SPAN || passed < 0) {
        rate_ = float(std::exchange(pictures_, 0)) * 1e6f / float(std::abs(passed));
        countedSince_ += passed;
    }

    char text[80];
    std::snprintf(text, sizeof text, "%d corners\n%d calls\n%.0f a second", renderer.getDrawnCorners(),
                  renderer.getDrawCalls(), double(rate_));
    label_->setString(text);
    label_->setPosition(Screen::get().safe.origin + Vec2(4, 4));
    label_->visit();
    renderer.flush();
}

}  // namespace engine
