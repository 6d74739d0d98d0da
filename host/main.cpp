#include "engine/app/Application.h"
#include "engine/app/Run.h"
#include "engine/services/Ads.h"
#include "games/GameList.h"

#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <filesystem>
#include <random>
#include <string>

namespace {

constexpr const char* USAGE = R"(host [options]
  --game NAME          the game to play; --games lists them
  --size WxH           pixels of the window
  --safe TOP,BOTTOM    pixels that notches and bars take
  --assets DIR         a folder with assets; several are searched in order
  --store DIR          where stored values and written files go
  --offscreen          no window and no sound; time passes by the frame
  --seed N             makes chance repeat
  --script FILE        touches, pictures and waits, one a line
  --allow TEXT         error lines that contain this are expected
  --ads off|reward     how advertisements answer
)";

constexpr int SECONDS_WITHOUT_SCRIPT = 10;  // off screen nobody could end the game

struct Options {
    const games::Game* game = &games::all().front();
    bool help = false;
    bool list = false;
    bool sized = false;
    bool seeded = false;
    std::string script;
    engine::Ads::Answer ads = engine::Ads::Answer::NotAvailable;
    engine::Run::Settings run;
};

// False when the option is unknown or its value makes no sense.
bool read(Options& options, const std::string& name, const char* value) {
    auto& run = options.run;
    if (name == "--game") return (options.game = games::find(value));
    if (name == "--size")
        return options.sized =
                   std::sscanf(value, "%dx%d", &run.width, &run.height) == 2 && run.width > 0 && run.height > 0;
    if (name == "--safe") return std::sscanf(value, "%f,%f", &run.safeTop, &run.safeBottom) == 2;
    if (name == "--assets") return run.assets.push_back(value), true;
    if (name == "--store") return run.store = value, true;
    if (name == "--seed") return options.seeded = std::sscanf(value, "%u", &run.seed) == 1;
    if (name == "--script") return options.script = value, true;
    if (name == "--allow") return run.allowedErrors.push_back(value), true;
    if (name == "--ads") {
        if (!std::strcmp(value, "reward")) options.ads = engine::Ads::Answer::Reward;
        return !std::strcmp(value, "reward") || !std::strcmp(value, "off");
    }
    return false;
}

bool read(Options& options, int count, char** words) {
    for (int i = 1; i < count; ++i) {
        const std::string name = words[i];
        if (name == "--offscreen")
            options.run.offscreen = true;
        else if (name == "--help")
            options.help = true;
        else if (name == "--games")
            options.list = true;
        else if (i + 1 == count || !read(options, name, words[++i]))
            return std::fprintf(stderr, "What is %s?\n%s", name.c_str(), USAGE), false;
    }
    return true;
}

std::string playersFolder() {
    if (const char* data = std::getenv("XDG_DATA_HOME"); data && *data) return data;
    const char* home = std::getenv("HOME");
    return std::string(home ? home : ".") + "/.local/share";
}

void complete(Options& options) {
    const std::string game = options.game->name;
    auto& run = options.run;
    if (!options.sized && options.game->landscape) std::swap(run.width, run.height);
    if (!options.seeded && !run.offscreen) run.seed = std::random_device()();
    if (run.store.empty()) run.store = playersFolder() + "/vindle/" + game;
    if (run.assets.empty()) {
        // Beside the folder of this build: build/play/bin/host, build/assets.
        const auto assets = std::filesystem::canonical("/proc/self/exe").parent_path() / "../../assets";
        run.assets = {assets / game, assets / "shared", assets};
    }
}

int play(const Options& options) {
    engine::Run run(options.run);
    engine::Ads::get().setAnswer(options.ads);
    const bool started = run.start(options.game->make);
    if (started && !options.script.empty()) run.script(options.script);
    if (started && !options.run.offscreen) run.play();
    if (started && options.run.offscreen && options.script.empty()) run.frames(60 * SECONDS_WITHOUT_SCRIPT);
    run.close();
    if (!run.errors().empty()) std::fprintf(stderr, "\nUnexpected error lines:\n");
    for (auto& line : run.errors()) std::fprintf(stderr, "%s\n", line.c_str());
    return started ? run.exitCode() : 1;
}

}  // namespace

int main(int count, char** words) {
    Options options;
    if (!read(options, count, words)) return 2;
    if (options.help) return std::printf("%s", USAGE), 0;
    if (options.list) {
        for (auto& game : games::all()) std::puts(game.name);
        return 0;
    }
    complete(options);
    const int code = play(options);
    // What games keep to the end of the process isn't taken apart.
    std::fflush(nullptr);
    std::_Exit(code);
}
