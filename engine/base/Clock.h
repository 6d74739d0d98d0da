#pragma once

#include <cstdint>

namespace engine {

// The one clock that everything reads. In a scripted run it moves by the frame and not by the wall,
// so that a run repeats exactly.
class Clock {
public:
    static std::int64_t millis();  // since 1970
    static std::int64_t micros();
    static std::int64_t seconds() { return millis() / 1000; }

    // From now on the clock stands at this time and moves only through advance().
    static void script(std::int64_t startMillis);
    static void advance(double seconds);
    static void useWallTime();
    static bool isScripted();
};

}  // namespace engine
