/*
 * Measures how long the first game in the list takes from the start of this process to its first
 * picture, and how much memory the process held at its peak after 600 frames. Both figures come
 * from /proc and cover the whole process, so whatever ran in it earlier would be counted too.
 */
#include "benchmarks/Benchmark.h"
#include "engine/app/Application.h"
#include "engine/app/Run.h"
#include "games/GameList.h"

#include <time.h>
#include <unistd.h>

#include <cstdio>
#include <filesystem>
#include <fstream>
#include <sstream>
#include <string>

using namespace engine;

namespace {

// Since the system started this process.
double processMillis() {
    std::ifstream file("/proc/self/stat");
    std::stringstream text;
    text << file.rdbuf();
    // The program's name stands in brackets as the 2nd field and may itself hold spaces or
    // brackets. Counting therefore begins behind the last ')', where the 3rd field is.
    std::istringstream fields(text.str().substr(text.str().rfind(')') + 2));
    std::string field;
    for (int i = 3; i <= 22; ++i) fields >> field;  // the 22nd is the start, in ticks
    timespec now;
    clock_gettime(CLOCK_BOOTTIME, &now);
    return double(now.tv_sec) * 1e3 + double(now.tv_nsec) / 1e6 -
           std::stod(field) * 1000 / double(sysconf(_SC_CLK_TCK));
}

double peakMegabytes() {
    std::ifstream file("/proc/self/status");
    for (std::string line; std::getline(file, line);)
        if (line.starts_with("VmHWM:")) return std::stod(line.substr(6)) / 1024;
    return 0;
}

const Benchmark launch("launch", [] {
    const auto& game = games::all().front();
    const auto assets = std::filesystem::canonical("/proc/self/exe").parent_path() / "../../assets";
    Run::Settings settings;
    settings.offscreen = true;
    settings.assets = {assets / game.name, assets / "shared", assets};
    Run run(settings);
    if (!run.start(game.make)) return;
    run.picture();
    std::printf("%s: first picture after %.0f ms\n", game.name, processMillis());
    run.frames(600);
    std::printf("%s: at most %.0f MB in the first ten seconds\n", game.name, peakMegabytes());
});

}  // namespace
