#pragma once

#include "engine/scene/Label.h"

namespace fennoway {

// The score at the top of the screen. It runs after the real one, and while it is far behind it swells, as far as the
// buttons beside it leave room. The star before it swells along and turns.
class ScoreCounter {
public:
    ScoreCounter() = default;
    explicit ScoreCounter(engine::Label* label);  // beside "starIcon" and "helpIcon"; may be null

    void setColor(const engine::ColorRgb& color);
    void countTowards(int score);  // each frame

private:
    void swell(int behind);
    void rest();
    void throwSpark() const;

    engine::RefPtr<engine::Label> label_;
    engine::RefPtr<engine::Node> star_;  // both may be null
    engine::RefPtr<engine::Node> nextButton_;
    float starScale_ = 1;
    int displayedScore_ = 0;
    int frames_ = 0;  // of the counting under way
};

}  // namespace fennoway
