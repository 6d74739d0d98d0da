#include "benchmarks/Benchmark.h"

#include <spawn.h>
#include <sys/wait.h>

#include <atomic>
#include <cstdio>
#include <cstdlib>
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

std::map<std::string, void (*)()>& all() {
    static std::map<std::string, void (*)()> benchmarks;
    return benchmarks;
}

// Each has a process to itself, so that none finds the memory that another one left.
int measureApart(const std::string& name) {
    char program[] = "/proc/self/exe";
    std::string argument = name;
    char* words[] = {program, argument.data(), nullptr};
    pid_t child = 0;
    int status = 1;
    if (posix_spawn(&child, program, nullptr, nullptr, words, environ) != 0) return 1;
    waitpid(child, &status, 0);
    return status;
}

}  // namespace

Benchmark::Benchmark(const char* name, void (*measure)()) { all()[name] = measure; }

double Benchmark::millis(int calls, const std::function<void()>& call) {
    for (int i = 0; i < calls / 10 + 1; ++i) call();
    const auto start = std::chrono::steady_clock::now();
    for (int i = 0; i < calls; ++i) call();
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count() / calls;
}

int main(int count, char** words) {
    if (count < 2) {
        int failed = 0;
        for (auto& [name, measure] : all()) failed |= measureApart(name);
        return failed != 0;
    }
    auto found = all().find(words[1]);
    if (found == all().end()) {
        std::fprintf(stderr, "There are:");
        for (auto& [name, measure] : all()) std::fprintf(stderr, " %s", name.c_str());
        std::fprintf(stderr, "\n");
        return 2;
    }
    found->second();
    std::fflush(nullptr);
    std::_Exit(0);
}
