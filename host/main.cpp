/*
 * Reads the command line and runs one game, in a window or off screen. read() picks the game
 * first, takes its settings as the base and lets the options change them; complete() then fills in
 * what is still open, and play() runs the game and gives the exit code. The table OPTIONS serves
 * both the reading and the help text. A command line that makes no sense ends the program with 2
 * before a game is made.
 */
#include "engine/app/Run.h"
#include "engine/base/Log.h"
#include "engine/services/Ads.h"
#include "games/GameList.h"

#include <fcntl.h>
#include <sys/file.h>

#include <algorithm>
#include <cerrno>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <filesystem>
#include <random>
#include <string>

namespace {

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

// The %c catches anything after the size: "640x960" fills two fields and passes, "640x960px" fills
// three and is refused. Five digits at most keep the numbers within an int. The settings are
// written even when the answer is false, so the caller must not go on with them.
bool readSize(engine::Run::Settings& run, const char* value) {
    constexpr int LARGEST = 8192;
    char rest = 0;
    run.fillsDisplay = false;
    return std::sscanf(value, "%5dx%5d%c", &run.width, &run.height, &rest) == 2 &&
           std::min(run.width, run.height) > 0 && std::max(run.width, run.height) <= LARGEST;
}

// Counts fields as readSize() does. A value that isn't a number fails the comparisons with 0 and
// is refused too.
bool readInsets(engine::Run::Settings& run, const char* value) {
    char rest = 0;
    return std::sscanf(value, "%f,%f%c", &run.safeTop, &run.safeBottom, &rest) == 2 && run.safeTop >= 0 &&
           run.safeBottom >= 0;
}

bool readAds(Options& options, const char* value) {
    using enum engine::Ads::Answer;
    // The first pair fixes the type of the list, so that the others can be written as bare braces.
    for (auto [word, answer] : {std::pair("off", NotAvailable), {"reward", Rewards}, {"all", Everything}})
        if (!std::strcmp(value, word)) return options.ads = answer, true;
    return false;
}

// One row of the table. A row without `what` works but isn't shown in the usage. A row with a
// value needs a `what`, and one without a value must return true from read(), because readOption()
// puts these texts into its messages and they can't be null there.
struct Option {
    const char* name;
    const char* value;  // as the usage calls it; null: the option has none
    const char* what;
    bool (*read)(Options& options, const char* value);  // false when the value makes no sense
};

// Takes two small letters: "de" passes, "DE" and "deu" don't.
bool readLanguage(engine::Run::Settings& run, const std::string& code) {
    run.language = code;
    return code.size() == 2 && std::ranges::all_of(code, [](char letter) { return letter >= 'a' && letter <= 'z'; });
}

// "42" fills one field and passes; "42x" fills two and is refused. seeded keeps complete() from
// drawing another seed.
bool readSeed(Options& options, const char* value) {
    char rest = 0;
    return options.seeded = std::sscanf(value, "%u%c", &options.run.seed, &rest) == 1;
}

// An assignment such as `options.list = true` sets the field and is also the answer that all is
// well. --game only checks its name here, since read() has chosen the game before it goes through
// the options.
constexpr Option OPTIONS[] = {
    {"--game", "NAME", "the game to play; the name alone will do",
     [](Options&, const char* value) { return games::find(value) != nullptr; }},
    {"--games", nullptr, "lists their names; with --table also what they are and how they are played",
     [](Options& options, const char*) { return options.list = true; }},
    {"--table", nullptr, nullptr, [](Options& options, const char*) { return options.table = true; }},
    {"--size", "WxH", "pixels of the window, as 640x960",
     [](Options& options, const char* value) { return readSize(options.run, value); }},
    {"--safe", "TOP,BOTTOM", "pixels that notches and bars take",
     [](Options& options, const char* value) { return readInsets(options.run, value); }},
    {"--language", "CODE", "the device's language, as \"de\"",
     [](Options& options, const char* value) { return readLanguage(options.run, value); }},
    {"--assets", "DIR", "a folder with assets; several are searched in order",
     [](Options& options, const char* value) { return options.assets.push_back(value), true; }},
    {"--store", "DIR", "where stored values and written files go",
     [](Options& options, const char* value) { return !(options.run.store = value).empty(); }},
    {"--offscreen", nullptr, "no window and no sound; time passes by the frame",
     [](Options& options, const char*) { return options.run.offscreen = true; }},
    {"--seed", "N", "makes chance repeat", readSeed},
    {"--script", "FILE", "touches, pictures and waits, one a line",
     [](Options& options, const char* value) { return options.script = value, true; }},
    {"--allow", "TEXT", "error lines that contain this are expected",
     [](Options& options, const char* value) { return options.run.allowedErrors.push_back(value), true; }},
    {"--ads", "off|reward|all", "which advertisements answer; without it those that pay a reward, at once", readAds},
    {"--help", nullptr, "shows this", [](Options& options, const char*) { return options.help = true; }},
    {"-h", nullptr, nullptr, [](Options& options, const char*) { return options.help = true; }},
};

void showUsage() {
    std::printf("./play [NAME] [options]\n");
    for (const Option& option : OPTIONS) {
        // The longest of these, "--ads off|reward|all", has 20 characters and fits the column of
        // 21. A longer one would push its description out of line.
        const std::string words = std::string(option.name) + (option.value ? std::string(" ") + option.value : "");
        if (option.what) std::printf("  %-21s%s\n", words.c_str(), option.what);
    }
}

bool takesValue(const std::string& word) {
    // One side is a std::string, so this compares the text and not the pointers. A word that isn't
    // an option takes no value.
    const auto* option = std::ranges::find(OPTIONS, word, &Option::name);
    return option != std::end(OPTIONS) && option->value;
}

// Empty when the word and its value, if it has one, make sense.
std::string readOption(Options& options, const std::string& word, const char* value, bool& tookValue) {
    // A game's name by itself needs no more work: read() has already chosen that game.
    if (games::find(word)) return "";
    const auto* option = std::ranges::find(OPTIONS, word, &Option::name);
    if (option == std::end(OPTIONS)) {
        return word.starts_with("-") ? "There is no option " + word + "; --help lists them"
                                     : "There is no game " + word + "; --games lists them";
    }
    // The caller skips the next word when this is set. The value is null when the option is the
    // last word, which is caught before read() could use it.
    tookValue = option->value != nullptr;
    if (tookValue && !value) return word + " " + option->value + " lacks its value: " + option->what;
    if (option->read(options, value)) return "";
    if (word == "--game") return std::string("There is no game ") + value + "; --games lists them";
    return word + " " + option->value + " can't be \"" + value + "\": " + option->what;
}

bool read(Options& options, int count, char** words) {
    // The game comes first: the other options change what it asks for.
    options.game = &games::all().front();
    // A game's name counts unless it is the value of an option other than --game: after --store it
    // is a folder. Of several names the last one wins, and with none the first game of the list is
    // played.
    for (int i = 1; i < count; ++i)
        if (games::find(words[i]) && (!takesValue(words[i - 1]) || !std::strcmp(words[i - 1], "--game")))
            options.game = games::find(words[i]);
    options.run = options.game->runSettings();
    // Holds unless --size is given, for which readSize() turns it off.
    options.run.fillsDisplay = true;

    std::string fault;
    for (int i = 1; i < count && fault.empty(); ++i) {
        bool tookValue = false;
        fault = readOption(options, words[i], i + 1 < count ? words[i + 1] : nullptr, tookValue);
        // Adds 1 when the option took a value: after "--size 640x960" at 1 and 2 the loop goes on
        // at 3.
        i += tookValue;
    }
    // Checked after all options, because --size may follow --safe and change the height. With a
    // height of 960, insets of 100 and 860 are refused, as nothing would be left between them.
    if (fault.empty() && options.run.safeTop + options.run.safeBottom >= float(options.run.height))
        fault = "--safe leaves nothing of the screen";
    if (!fault.empty()) std::fprintf(stderr, "%s\n", fault.c_str());
    return fault.empty();
}

void listGames(bool asTable) {
    for (const auto& game : games::all()) {
        // The empty name in front of the second line indents it by 18, so that `how` stands
        // beneath `what`.
        if (asTable)
            std::printf("%-18s%s\n%-18s%s\n", game.name.c_str(), game.what.c_str(), "", game.how.c_str());
        else
            std::puts(game.name.c_str());
    }
}

// An empty XDG_DATA_HOME counts as unset. Without HOME the path starts in the current folder.
std::string playersFolder() {
    if (const char* data = std::getenv("XDG_DATA_HOME"); data && *data) return data;
    const char* home = std::getenv("HOME");
    return std::string(home ? home : ".") + "/.local/share";
}

void complete(Options& options) {
    auto& run = options.run;
    // Off screen the seed of the game's settings stays, so that runs can be repeated without
    // --seed.
    if (!options.seeded && !run.offscreen) run.seed = std::random_device()();
    if (run.store.empty()) run.store = playersFolder() + "/vindle/" + options.game->name;
    // Folders from the command line replace those of the game's settings; they aren't added to
    // them.
    if (!options.assets.empty()) run.assets = options.assets;
}

// A window writes back all that it has known since its start: a second one of the same game would undo what the first
// one won. The folder stays locked to the end of the process, however that comes. False when another window has it;
// what else may fail keeps nobody from playing.
bool lockStore(const std::string& store) {
    std::error_code ignored;
    std::filesystem::create_directories(store, ignored);
    // The descriptor is left open on purpose, since closing it would give up the lock. O_CLOEXEC
    // keeps a program started from here from inheriting it and holding the lock longer than this
    // process.
    const int folder = open(store.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    // Only EWOULDBLOCK means that somebody else holds the lock. A folder that can't be opened, or
    // any other error, lets the game start.
    return folder < 0 || flock(folder, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK;
}

int play(const Options& options) {
    if (!options.run.offscreen && !lockStore(options.run.store)) {
        std::fprintf(stderr, "%s is open in another window\n", options.run.title.c_str());
        return 1;
    }
    engine::setPrintsDebugLines(options.run.offscreen);  // what a player sees in a terminal is for players
    engine::Run run(options.run);
    engine::Ads::get().setAnswer(options.ads);
    const bool started = run.start(options.game->make);
    // A script runs in both modes. In a window the game then goes on for the player; off screen it
    // ends after the script.
    if (started && !options.script.empty()) run.script(options.script);
    if (started && !options.run.offscreen) run.play();
    // 60 * 10 = 600 frames, which are ten seconds at 60 frames a second.
    if (started && options.run.offscreen && options.script.empty()) run.frames(60 * SECONDS_WITHOUT_SCRIPT);
    run.close();
    if (options.run.offscreen && !run.errors().empty()) {
        std::fprintf(stderr, "\nUnexpected error lines:\n");
        for (auto& line : run.errors()) std::fprintf(stderr, "%s\n", line.c_str());
    }
    // A game that didn't start gives 1, like a store that is in use; otherwise the run decides.
    return started ? run.exitCode() : 1;
}

}  // namespace

int main(int count, char** words) {
    Options options;
    if (!read(options, count, words)) return 2;
    // Help comes before the list when both are asked for, and neither touches the store.
    if (options.help) return showUsage(), 0;
    if (options.list) return listGames(options.table), 0;
    complete(options);
    const int code = play(options);
    // What games keep to the end of the process isn't taken apart.
    std::fflush(nullptr);
    // Runs no destructors of static objects and no atexit handlers, and need not write out
    // buffered text; hence the flush before it.
    std::_Exit(code);
}
