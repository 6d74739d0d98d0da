#pragma once

#include <cstdint>

namespace engine {

// The one clock that everything reads. In a scripted run it moves by the frame and not by the wall,
// so that a run repeats exactly.
class Clock {
public:
    // For durations. They begin at the date of the program's start and only ever go forward, also when somebody sets
    // the system's clock back.
    static std::int64_t millis();
    static std::int64_t micros();
    // What the calendar says, in seconds since 1970. It may jump.
    static std::int64_t date();

    // From now on the clock stands at this time and moves only through advance().
    static void script(std::int64_t startMillis);
    static void advance(double seconds);
    static void useWallTime();
    static bool isScripted();
};

}  // namespace engine
