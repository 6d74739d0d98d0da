#pragma once

#include <chrono>
#include <functional>

// Something whose speed or size matters. A file of this folder makes one, and ./bench finds it by its name:
//
//     const Benchmark clouds("clouds", [] { ...measure and print a line... });
class Benchmark {
public:
    Benchmark(const char* name, void (*measure)());

    // What one call takes, in milliseconds, after some calls to warm up.
    static double millis(int calls, const std::function<void()>& call);
    static long allocations();  // since the start
};
