/*
 * Gives the time either from the system's clocks or from a counter that script() sets and
 * advance() moves. The flag `scripted` picks the source at each call.
 */
#include "engine/base/Clock.h"

#include <chrono>
#include <cmath>

namespace engine {

namespace {

bool scripted = false;
std::int64_t scriptedNanos = 0;

using std::chrono::steady_clock;
using std::chrono::system_clock;

template <class Source>
std::int64_t microsOf() {
    return std::chrono::duration_cast<std::chrono::microseconds>(Source::now().time_since_epoch()).count();
}

}  // namespace

std::int64_t Clock::micros() {
    if (scripted) return scriptedNanos / 1000;
    // Taken once, at the first unscripted call. With the calendar at 1000 s and the steady clock
    // at 50 s it is 950 s, so ten seconds later the result is 1010 s, whatever the calendar says
    // by then.
    static const std::int64_t startDate = microsOf<system_clock>() - microsOf<steady_clock>();
    return startDate + microsOf<steady_clock>();
}

std::int64_t Clock::millis() { return micros() / 1000; }

std::int64_t Clock::date() { return (scripted ? micros() : microsOf<system_clock>()) / 1'000'000; }

void Clock::script(std::int64_t startMillis) {
    scripted = true;
    scriptedNanos = startMillis * 1'000'000;
}

void Clock::advance(double seconds) { scriptedNanos += std::llround(seconds * 1e9); }

void Clock::useWallTime() { scripted = false; }

bool Clock::isScripted() { return scripted; }

}  // namespace engine
