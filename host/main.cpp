#include "engine/app/Application.h"
#include "engine/app/Run.h"
#include "engine/services/Ads.h"
#include "games/GameList.h"

#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <random>
#include <string>

namespace {

constexpr const char* USAGE = R"(host [options]
  --game NAME          the game to play
  --games              lists their names; with --table also what they are and how they are played
  --size WxH           pixels of the window
  --safe TOP,BOTTOM    pixels that notches and bars take
  --language CODE      the device's language, as "de"
  --assets DIR         a folder with assets; several are searched in order
  --store DIR          where stored values and written files go
  --offscreen          no window and no sound; time passes by the frame
  --seed N             makes chance repeat
  --script FILE        touches, pictures and waits, one a line
  --allow TEXT         error lines that contain this are expected
  --ads off|reward|all which advertisements answer; without it those that pay a reward, at once
)";

constexpr int SECONDS_WITHOUT_SCRIPT = 10;  // off screen nobody could end the game

struct Options {
    const games::Game* game = nullptr;
    bool help = false;
    bool list = false;
    bool table = false;
    bool seeded = false;
    std::vector<std::string> assets;
    std::string script;
    engine::Ads::Answer ads = engine::Ads::Answer::Rewards;
    engine::Run::Settings run;
};

bool readSize(engine::Run::Settings& run, const char* value) {
    constexpr int LARGEST = 8192;
    char rest = 0;
    run.fillsDisplay = false;
    return std::sscanf(value, "%5dx%5d%c", &run.width, &run.height, &rest) == 2 &&
           std::min(run.width, run.height) > 0 && std::max(run.width, run.height) <= LARGEST;
}

bool readInsets(engine::Run::Settings& run, const char* value) {
    char rest = 0;
    return std::sscanf(value, "%f,%f%c", &run.safeTop, &run.safeBottom, &rest) == 2 && run.safeTop >= 0 &&
           run.safeBottom >= 0;
}

// False when the option is unknown or its value makes no sense.
bool read(Options& options, const std::string& name, const char* value) {
    auto& run = options.run;
    if (name == "--game") return games::find(value);
    if (name == "--size") return readSize(run, value);
    if (name == "--safe") return readInsets(run, value);
    if (name == "--language") return run.language = value, true;
    if (name == "--assets") return options.assets.push_back(value), true;
    if (name == "--store") return run.store = value, true;
    if (name == "--seed") return options.seeded = std::sscanf(value, "%u", &run.seed) == 1;
    if (name == "--script") return options.script = value, true;
    if (name == "--allow") return run.allowedErrors.push_back(value), true;
    if (name == "--ads") {
        using enum engine::Ads::Answer;
        for (auto [word, answer] : {std::pair("off", NotAvailable), {"reward", Rewards}, {"all", Everything}})
            if (!std::strcmp(value, word)) return options.ads = answer, true;
    }
    return false;
}

bool read(Options& options, int count, char** words) {
    // The game comes first: the other options change what it asks for.
    options.game = &games::all().front();
    for (int i = 1; i + 1 < count; ++i)
        if (!std::strcmp(words[i], "--game") && games::find(words[i + 1])) options.game = games::find(words[i + 1]);
    options.run = options.game->runSettings();
    options.run.fillsDisplay = true;

    for (int i = 1; i < count; ++i) {
        const std::string name = words[i];
        if (name == "--offscreen")
            options.run.offscreen = true;
        else if (name == "--help")
            options.help = true;
        else if (name == "--games")
            options.list = true;
        else if (name == "--table")
            options.table = true;
        else if (i + 1 == count || !read(options, name, words[++i]))
            return std::fprintf(stderr, "What is %s?\n%s", name.c_str(), USAGE), false;
    }
    if (options.run.safeTop + options.run.safeBottom < float(options.run.height)) return true;
    return std::fprintf(stderr, "--safe leaves nothing of the screen\n"), false;
}

void listGames(bool asTable) {
    for (const auto& game : games::all()) {
        if (asTable)
            std::printf("%-18s%s\n%-18s%s\n", game.name.c_str(), game.what.c_str(), "", game.how.c_str());
        else
            std::puts(game.name.c_str());
    }
}

std::string playersFolder() {
    if (const char* data = std::getenv("XDG_DATA_HOME"); data && *data) return data;
    const char* home = std::getenv("HOME");
    return std::string(home ? home : ".") + "/.local/share";
}

void complete(Options& options) {
    auto& run = options.run;
    if (!options.seeded && !run.offscreen) run.seed = std::random_device()();
    if (run.store.empty()) run.store = playersFolder() + "/vindle/" + options.game->name;
    if (!options.assets.empty()) run.assets = options.assets;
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
    if (options.list) return listGames(options.table), 0;
    complete(options);
    const int code = play(options);
    // What games keep to the end of the process isn't taken apart.
    std::fflush(nullptr);
    std::_Exit(code);
}
