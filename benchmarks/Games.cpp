/*
 * Has each game played by its pilot and prints its speed, memory and object counts. The outer call
 * starts one process per game with --line, so a crash or leftover memory in one doesn't touch the
 * next. Within that process, measure takes the memory of an empty scene, plays to two points in
 * time and compares what the game holds at each. A stopwatch is called after every frame and also
 * decides whether the next one is drawn.
 */
#include "benchmarks/Benchmark.h"
#include "engine/app/Director.h"
#include "engine/physics/Physics.h"
#include "muvex/model/events/EventDispatcher.h"
#include "pilots/cockpit/Pilot.h"

#include <GLES2/gl2.h>
#include <sys/wait.h>
#include <unistd.h>

#include <numeric>

using namespace engine;

// ./bench games [NAME]: a line for each game, played by its pilot for half an hour.
namespace {

// At 60 frames a second, so EARLY is frame 18000 and LATE frame 108000.
constexpr long MINUTE = 60 * 60;  // frames
constexpr long EARLY = 5 * MINUTE;
constexpr long LATE = 30 * MINUTE;
// Until EARLY one second in ten is drawn.
constexpr long DRAWN_EVERY = 600;
constexpr long DRAWN_IN_A_ROW = 60;

int nodesFrom(const Node* node) {
    int count = 1;
    for (const Node* child : node->getChildren()) count += nodesFrom(child);
    return count;
}

// What the game holds at one moment.
struct Holdings {
    // The initializers do the reading, so declaring a Holdings takes the snapshot at that very
    // line.
    int nodes = nodesFrom(Director::get().getRunningScene());
    int bodies = physics::bodyCount();
    std::size_t listeners = InputDispatcher::get().count() + muvex::EventDispatcher::listenerCount();
    double megabytes = Benchmark::megabytes();
};

// Takes the time of every frame, and says which ones are drawn.
struct Stopwatch {
    long frames = 0;
    std::vector<double> drawn;  // milliseconds of each
    long unseen = 0;            // frames
    double unseenSeconds = 0;

    // Frames 0 to 59 are drawn, 60 to 599 aren't, and 600 begins the next row.
    static bool isDrawn(long frame) { return frame < EARLY && frame % DRAWN_EVERY < DRAWN_IN_A_ROW; }

    void count(Run& run, double seconds) {
        if (isDrawn(frames)) {
            const auto sent = Benchmark::Clock::now();
            // Waits until the graphics driver has finished, so that the frame's time includes the
            // drawing and not just the sending of commands.
            glFinish();
            // The first of a row makes up for all that wasn't drawn before it.
            if (frames % DRAWN_EVERY > 0) drawn.push_back(seconds * 1000 + Benchmark::millisSince(sent));
        } else {
            ++unseen;
            unseenSeconds += seconds;
        }
        // The number goes up first, as the setting applies to the frame that comes next.
        run.setDrawsAlways(isDrawn(++frames));
    }
};

// In a process of its own, so that the game still finds the graphics driver unloaded.
double megabytesOfAnEmptyScene() {
    if (fork() == 0) {
        Run run({.offscreen = true});
        if (run.startEmpty()) run.picture();
        const double megabytes = Benchmark::peakMegabytes();
        run.close();
        // The result travels as the exit status, which has eight bits: whole megabytes, at most
        // 255. _Exit ends the child without running the exit handlers it shares with its parent.
        std::_Exit(int(std::min(megabytes, 255.0)));
    }
    int status = 0;
    wait(&status);
    return WEXITSTATUS(status);
}

bool measure(const std::string& game) {
    // Must come before the player is made, as the child inherits whatever this process has already
    // loaded.
    const double empty = megabytesOfAnEmptyScene();
    const auto begun = Benchmark::Clock::now();
    pilots::Player player(game);
    const auto pilot = pilots::Pilot::of(game, player);
    if (!pilot || !player.start()) return false;
    player.run().picture();
    const double firstPicture = Benchmark::millisSince(begun);

    Stopwatch watch;
    player.run().setDrawsAlways(true);
    player.run().afterEachFrame([&](double seconds) { watch.count(player.run(), seconds); });
    const auto playUntil = [&](long frame) {
        // At least one step is played even if the frame has been passed already, and a step may
        // run beyond it.
        do {
            if (!pilot->playOn()) return false;
        } while (watch.frames < frame);
        return true;
    };
    if (!pilot->reachGoal() || !playUntil(EARLY)) return false;
    const Holdings early;
    if (!playUntil(LATE)) return false;
    const Holdings late;
    player.run().afterEachFrame({});

    auto& drawn = watch.drawn;
    std::ranges::sort(drawn);
    // The drawn times were sorted for the 99 % value: of 1770 samples it is the one at index 1752.
    // The unseen speed is game time over real time, so 106200 frames, or 1770 s of play, in 10 s
    // give 177.
    std::printf("%-18s %6.0f %7.1f %6.1f %7.0f %6.0f %6d/%-5d %5d/%-5d %5zu/%-5zu %4.0f/%.0f\n", game.c_str(),
                firstPicture, std::reduce(drawn.begin(), drawn.end()) / double(drawn.size()),
                drawn[drawn.size() * 99 / 100], double(watch.unseen) / 60 / watch.unseenSeconds,
                Benchmark::peakMegabytes() - empty, early.nodes, late.nodes, early.bodies, late.bodies, early.listeners,
                late.listeners, early.megabytes - empty, late.megabytes - empty);
    return player.errors().empty();
}

const Benchmark allGames("games", [] {
    const auto& words = Benchmark::arguments();
    // The inner call, for a single game. A pilot that fails is reported here, and the process
    // still ends normally, so the outer call reports just those that didn't.
    if (words.size() == 2 && words[0] == "--line") {
        if (measure(words[1])) return;
        std::printf("%-18s its pilot didn't get through\n", words[1].c_str());
        return;
    }
    std::puts(
        "                    first   drawn frame  unseen   peak   after 5 / after 30 minutes\n"
        "                       ms      ms   99 %   speed     MB       nodes      bodies   listeners      MB");
    for (const auto& game : games::all()) {
        if (!words.empty() && std::ranges::find(words, game.name) == words.end()) continue;
        if (!Benchmark::measureApart({"games", "--line", game.name})) std::printf("%-18s crashed\n", game.name.c_str());
    }
});

}  // namespace
