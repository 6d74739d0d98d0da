#pragma once

#include "engine/scene/Label.h"

namespace fennoway {

// The score at the top of the screen. It runs after the real one, and swells while it is far behind.
class ScoreCounter {
public:
    ScoreCounter() = default;
    explicit ScoreCounter(engine::Label* label) : label_(label) {}  // may be null

    void setColor(const engine::ColorRgb& color);
    void countTowards(int score);  // each frame

private:
    engine::RefPtr<engine::Label> label_;
    int displayedScore_ = 0;
};

}  // namespace fennoway
