#pragma once

#include "engine/base/Ref.h"

#include <cstdint>

namespace muvex {

// How long the game has been in front of the player: the clock stands still while the app is in the background.
class timehelper {
public:
    static void init();  // once at launch

    // Milliseconds since `init` without the time in the background. During a pause it goes on counting and drops
    // back when the app returns.
    static int64_t getActiveMillis();
    static int64_t getSinceStartMillis();
    static int64_t getInactiveMillis();

    static void pause();
    static void resume();

    static int64_t currenttimemillis();   // to measure with: it only goes forward
    static int64_t currentTimeSeconds();  // the date, since 1970

private:
    static timehelper instance;

    int64_t start_ = 0;  // all in milliseconds
    int64_t pauseStart_ = 0;
    int64_t inactive_ = 0;
    bool paused_ = false;
};

class TimerUtils {
public:
    static int64_t getTimeTick();  // milliseconds, to measure with
    static float getTotalGameplayRuntime() { return 0; }
};

// Lets something happen at most once in an interval.
class TimeConstraint : public engine::Ref {
public:
    explicit TimeConstraint(float interval) : interval_(interval) {}

    bool canAct() const;
    void act();

private:
    float interval_;    // milliseconds
    int64_t next_ = 0;  // milliseconds
};

}  // namespace muvex
