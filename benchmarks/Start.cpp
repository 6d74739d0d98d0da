#include "benchmarks/Benchmark.h"

#include <cstdio>
#include <cstdlib>
#include <filesystem>

namespace {

// What everybody waits for before a game's window opens: the look for changes in code and content.
const Benchmark START("start", [] {
    const auto program = std::filesystem::read_symlink("/proc/self/exe");
    const std::string project = program.parent_path().parent_path().parent_path().parent_path();
    const std::string command = "'" + project + "/play' --help >/dev/null 2>&1";
    bool works = true;
    const double millis = Benchmark::millis(5, [&] { works &= std::system(command.c_str()) == 0; });
    std::printf("./play when nothing has changed: %.0f ms%s\n", millis, works ? "" : ", and it failed");
});

}  // namespace
