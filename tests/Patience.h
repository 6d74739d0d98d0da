#pragma once

#include <chrono>
#include <functional>
#include <thread>

// What another thread or a server does takes real time. Until the condition holds, this takes a step (a frame, say)
// after each pause. False after half a minute.
inline bool waitPatiently(const std::function<bool()>& condition, const std::function<void()>& step,
                          int pauseMillis = 1) {
    const auto deadline = std::chrono::steady_clock::now() + std::chrono::seconds(30);
    while (!condition()) {
        if (std::chrono::steady_clock::now() > deadline) return false;
        std::this_thread::sleep_for(std::chrono::milliseconds(pauseMillis));
        step();
    }
    return true;
}
