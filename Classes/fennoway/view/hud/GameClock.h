#pragma once

#include "engine/scene/Label.h"
#include "muvex/model/core/loop/MainGameLoop.h"

namespace fennoway {

// The time that is left, running from green through orange to red. The game ends one tick after 0:00.
class GameClock {
public:
    struct Listener {
        std::function<bool()> isHeld;      // a tick doesn't count meanwhile
        std::function<void()> onReminder;  // at two minutes, and at thirty seconds
        std::function<void()> onTimeUp;
    };

    void reset(engine::Label* label, int totalSeconds);        // shows the full time, and stands still
    void start(muvex::MainGameLoop* loop, Listener listener);  // ticks for as long as that loop runs
    void addRemainingTimeSeconds(float seconds) { remainingSeconds_ = static_cast<int>(remainingSeconds_ + seconds); }

    int getTotalSeconds() const { return totalSeconds_; }
    int getRemainingSeconds() const { return remainingSeconds_; }  // -1 when the time is up
    engine::ColorRgb getColor() const;

private:
    void tick(const Listener& listener);
    void updateTimeLabel();

    engine::RefPtr<engine::Label> label_;
    int totalSeconds_ = 0;
    int remainingSeconds_ = 0;
};

}  // namespace fennoway
