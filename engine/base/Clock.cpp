#include "engine/base/Clock.h"

#include <chrono>
#include <cmath>

namespace engine {

namespace {

bool scripted = false;
std::int64_t scriptedNanos = 0;

}  // namespace

std::int64_t Clock::micros() {
    if (scripted) return scriptedNanos / 1000;
    using namespace std::chrono;
    return duration_cast<microseconds>(system_clock::now().time_since_epoch()).count();
}

std::int64_t Clock::millis() { return micros() / 1000; }

void Clock::script(std::int64_t startMillis) {
    scripted = true;
    scriptedNanos = startMillis * 1'000'000;
}

void Clock::advance(double seconds) { scriptedNanos += std::llround(seconds * 1e9); }

void Clock::useWallTime() { scripted = false; }

bool Clock::isScripted() { return scripted; }

}  // namespace engine
