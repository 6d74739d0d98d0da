#pragma once

#include <chrono>
#include <functional>
#include <string>
#include <vector>

// Something whose speed or size matters. A file of this folder makes one, and ./bench finds it by its name:
//
//     const Benchmark clouds("clouds", [] { ...measure and print a line... });
class Benchmark {
public:
    Benchmark(const char* name, void (*measure)());

    // What one call takes, in milliseconds, after some calls to warm up.
    static double millis(int calls, const std::function<void()>& call);
    using Clock = std::chrono::steady_clock;
    static double millisSince(Clock::time_point start) {
        return std::chrono::duration<double, std::milli>(Clock::now() - start).count();
    }
    static long allocations();  // since the start
    static double megabytes();  // that the process holds now
    static double peakMegabytes();

    static const std::vector<std::string>& arguments();  // what follows the benchmark's name
    // Runs this program with these words, so that it doesn't find the memory that another measurement left.
    static bool measureApart(std::vector<std::string> words);
};
