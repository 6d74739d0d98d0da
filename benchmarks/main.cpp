/*
 * Runs one benchmark by name, or all of them when no name is given. Benchmark objects enter
 * themselves in a map while static objects are built, before main() looks there. Without a name,
 * main() starts this program again for each entry, so that peak memory, time since the start and
 * allocation counts belong to one benchmark alone.
 */
#include "benchmarks/Benchmark.h"

#include "engine/base/Log.h"

#include <spawn.h>
#include <sys/wait.h>

#include <atomic>
#include <cstdio>
#include <cstdlib>
#include <fstream>
#include <map>
#include <new>
#include <string>

namespace {

std::atomic<long> allocated = 0;

}  // namespace

void* operator new(std::size_t size) {
    ++allocated;
    if (void* memory = std::malloc(size)) return memory;
    throw std::bad_alloc();
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }

long Benchmark::allocations() { return allocated; }

namespace {

// The map is made on first use: Benchmark objects in other files may be built before this file's
// own static objects.
std::map<std::string, void (*)()>& all() {
    static std::map<std::string, void (*)()> benchmarks;
    return benchmarks;
}

std::vector<std::string> furtherWords;

double statusMegabytes(const std::string& field) {
    std::ifstream file("/proc/self/status");
    for (std::string line; std::getline(file, line);)
        if (line.starts_with(field)) return std::stod(line.substr(field.size())) / 1024;
    return 0;
}

}  // namespace

double Benchmark::megabytes() { return statusMegabytes("VmRSS:"); }
double Benchmark::peakMegabytes() { return statusMegabytes("VmHWM:"); }
const std::vector<std::string>& Benchmark::arguments() { return furtherWords; }

bool Benchmark::measureApart(std::vector<std::string> words) {
    // This link leads to the running program itself, and the word also serves as argv[0].
    words.insert(words.begin(), "/proc/self/exe");
    std::vector<char*> pointers;
    for (auto& word : words) pointers.push_back(word.data());
    pointers.push_back(nullptr);
    // Text still buffered here would otherwise appear after the child's output.
    std::fflush(nullptr);
    pid_t child = 0;
    int status = 1;
    if (posix_spawn(&child, pointers[0], nullptr, nullptr, pointers.data(), environ) != 0) return false;
    waitpid(child, &status, 0);
    return status == 0;
}

Benchmark::Benchmark(const char* name, void (*measure)()) { all()[name] = measure; }

double Benchmark::millis(int calls, const std::function<void()>& call) {
    // These calls aren't timed, so that first-time work stays out of the average: for 200 calls
    // there are 21, for 5 there is 1.
    for (int i = 0; i < calls / 10 + 1; ++i) call();
    const auto start = Clock::now();
    for (int i = 0; i < calls; ++i) call();
    return millisSince(start) / calls;
}

int main(int count, char** words) {
    if (count < 2) {
        int failed = 0;
        for (auto& [name, measure] : all()) failed |= !Benchmark::measureApart({name});
        return failed != 0;
    }
    auto found = all().find(words[1]);
    if (found == all().end()) {
        std::fprintf(stderr, "There are:");
        for (auto& [name, measure] : all()) std::fprintf(stderr, " %s", name.c_str());
        std::fprintf(stderr, "\n");
        return 2;
    }
    furtherWords.assign(words + 2, words + count);
    engine::setPrintsDebugLines(false);
    found->second();
    std::fflush(nullptr);
    // Ends without running static destructors or flushing streams, hence the flush before it.
    std::_Exit(0);
}
