/*
 * Measures how often random tries win a level and records a try that does. main() hands each level
 * to searchLevel(), which starts a player for a screen and lets a Search play there. A try is a
 * list of physics steps, counted from the moment the hand brings the sausage. The search rests on
 * repetition: the same seed and the same steps must end the same way, because a level is loaded
 * afresh for each try and the tries that pinned the earlier sausages are played again first. With
 * -stranded nothing is searched; tries follow one another in a running level, and sausages that
 * block it are counted.
 */
#include "dranbe/Mvc.h"
#include "dranbe/model/LevelRecorder.h"
#include "dranbe/model/physics/Physics.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "pilots/dranbe/Flings.h"

#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <functional>
#include <optional>
#include <random>
#include <string>
#include <vector>

// Plays a level of the sausage game off screen with random tries, says how hard it is, and keeps a winning try.
namespace {

using namespace dranbe;
using Steps = std::vector<int>;

constexpr const char* USAGE = R"(tries [-quick] [-count N] [-cycle STEPS] LEVEL...      (from the project's folder)

Prints for each level the share of tries that win:
  blind      random tries with one fling
  practised  the best of those, again and again with an error of 40 ms on every time
  tap        a single tap
and writes them, with a winning try for a 2:3 and a 9:19.5 screen, to content/dranbe/recorded/LEVEL/.

  -stranded     only counts, on both screens, the sausages that come to lie for good, so that no new one comes. Each
                has its picture in build/stranded/. More than 1 in 200 is an error
  -quick        fewer tries, only blind and tap, and nothing is written
  -count N      so many blind tries, and fewer of the others in proportion; 1000 without it, and 200 with -stranded
  -cycle STEPS  the first press comes up to this many steps (120 a second) after the earliest; 320 without it
)";

struct Options {
    bool quick = false;
    bool stranded = false;
    // 0 means not given; main() then puts in 200 or 1000.
    int count = 0;
    int cycle = 320;
};

// The first two start at 1 because the lowest share among the sausages is kept. The tap is
// measured once, so it needs no such start.
struct Figures {
    float blind = 1;
    float practised = 1;
    float tap = 0;
};

// Plays on a player that has been started already. Steps are even numbers throughout, since a
// frame takes two of the 120 steps in a second.
class Search {
public:
    Search(pilots::Player& player, std::string level, const Options& options)
        : player_(player), level_(std::move(level)), options_(options) {}

    // Where several spikes must be filled, a sausage is searched after the best try with the one before it, and the
    // figures are those of the hardest.
    std::optional<model::LevelRecordedState> run(bool measures) {
        // An empty result can mean that the level didn't load, that a sausage found no winner,
        // that a try wasn't repeatable or that the end didn't come. A quick run gives none either.
        if (!flings_.loadAfresh(level_, seed)) return {};
        // awaitSausage() also sets `origin_`, which the tries below need. They load the level
        // again and again, but the moment stays right, as seed and earlier tries are the same.
        while (awaitSausage()) {
            if (measures && earlier_.empty()) figures.tap = shareOf(100, [this] { return pins(randomTry(0)); });
            const std::vector<Steps> winners = findWinners(measures);
            if (winners.empty()) return {};
            // Out of 1000 blind tries, up to 50 winners compete. On a screen that isn't measured,
            // 5 are enough.
            const Steps best = options_.quick ? winners.front()
                                              : steadiestOf(winners, measures ? std::max(5, options_.count / 20) : 5);
            if (measures && !options_.quick)
                figures.practised =
                    std::min(figures.practised, shareOf(options_.count / 5, [&] { return pins(unsteady(best)); }));

            // More than a check: the tries before have left the game anywhere, and this one leaves
            // it with the sausage pinned, from where the loop waits for the next.
            if (!pins(best)) {
                std::fprintf(stderr, "%s: the same try doesn't end the same way twice\n", level_.c_str());
                return {};
            }
            // Kept as steps since the level's start: with the hand's moment at 600, a press at 140
            // is stored as 740.
            for (int step : best) earlier_.push_back(origin_ + step);
        }
        if (options_.quick || !player_.untilShown("levelComplete", 15)) return {};
        return model::LevelRecordedState{earlier_, seed};
    }

    // One sausage after the other, as somebody plays; afresh only after a win, or where one lies for good.
    int countStranded(const std::string& pictures) {
        int stranded = 0;
        bool goesOn = false;
        for (int i = 0; i < options_.count; ++i) {
            // After a sausage that went on, awaitSausage() tells whether the level wants another.
            // If not, or after a stranded one, it is loaded with a new seed, so the rounds differ.
            if (!goesOn || !awaitSausage()) {
                flings_.loadAfresh(level_, i + 1);
                awaitSausage();
            }
            goesOn = flings_.play(randomTry(1), origin_) || player_.until(isOver, 10);
            if (goesOn) continue;
            // One more touch and another wait, since only a sausage that still blocks the level
            // after that counts as stranded.
            flings_.touch();
            goesOn = player_.until(isOver, 10);
            if (!goesOn) player_.run().savePicture(pictures + std::to_string(++stranded) + ".png");
        }
        return stranded;
    }

    Figures figures;

private:
    // The same for the search and for the recorded state, which would not replay under another
    // seed.
    static constexpr int seed = 1;

    // A story may keep the hand waiting. False when the level wants no more.
    bool awaitSausage() {
        const model::Level* level = Mvc::model()->getLevel();
        const model::SausagePin* hand = level->getPin();
        player_.until([&] { return hand->getSausage() || !Mvc::model()->isPlaying(); }, 15);
        // An odd step is rounded up to the next even one, 241 to 242, so that the tries fall on
        // whole frames.
        origin_ = static_cast<int>(hand->getShowStep() + hand->getShowStep() % 2);
        return hand->getSausage() && Mvc::model()->isPlaying() && hasFreeSpike(level);
    }

    // A thrown sausage is settled once the game has ended, the hand holds a new one, or it is
    // stuck where the level notices it.
    static bool isOver() {
        const model::Level* level = Mvc::model()->getLevel();
        return !Mvc::model()->isPlaying() || level->getPin()->getSausage() || level->isReleasedSausageStuck();
    }

    static bool hasFreeSpike(const model::Level* level) {
        return std::ranges::any_of(level->getSpikes(), [](const auto& spike) { return !spike->taken; });
    }

    // Draws half the number and doubles it: 8 to 40 comes from 4 to 20. An odd limit loses one, so
    // 451 gives at most 450.
    int evenBetween(int least, int most) { return 2 * engine::uniformInt(chance_, least / 2, most / 2); }

    // Presses and releases take turns, so a tap has two steps and every fling adds two, as in 200,
    // 220, 300, 330. Each is drawn from the one before, which keeps them in order.
    Steps randomTry(int flings) {
        Steps steps{evenBetween(130, 130 + options_.cycle)};
        steps.push_back(steps.back() + evenBetween(8, 40));
        for (int i = 0; i < flings; ++i) {
            steps.push_back(steps.back() + evenBetween(10, 150));
            steps.push_back(steps.back() + evenBetween(8, 40));
        }
        return steps;
    }

    Steps unsteady(Steps steps) {
        // The error is drawn in frames, 2.4 of them for 40 ms, and doubled to steps below, so the
        // times stay even.
        std::normal_distribution<float> frames(0, 0.04f * 60);
        for (std::size_t i = 0; i < steps.size(); ++i) {
            // Keeps the order: if 200 and 208 are moved by 3 and -2 frames, they become 206 and
            // 204, and the second is raised to 208. The first may not fall below 0.
            steps[i] =
                std::max(steps[i] + 2 * static_cast<int>(std::lround(frames(chance_))), i == 0 ? 0 : steps[i - 1] + 2);
        }
        return steps;
    }

    // Brings the level back to the moment of this sausage before the try. The earlier steps count
    // from the level's start, these from `origin_`, so that moment must be reached first. Only the
    // outcome of the last try is returned.
    bool pins(const Steps& steps) {
        flings_.loadAfresh(level_, seed);
        if (!earlier_.empty()) flings_.play(earlier_);
        player_.until([this] { return static_cast<int>(b2::steps()->getStepCount()) >= origin_; }, 60);
        return flings_.play(steps, origin_);
    }

    // `count` must be above 0. The least that main() lets through is 50, of which a fifth is still
    // 10.
    static float shareOf(int count, const std::function<bool()>& wins) {
        int won = 0;
        for (int i = 0; i < count; ++i) won += wins();
        return static_cast<float>(won) / count;
    }

    std::vector<Steps> findWinners(bool measures) {
        std::vector<Steps> winners;
        const auto attempt = [&](int flings) {
            const Steps steps = randomTry(flings);
            // emplace_back() returns the new entry, which is never empty, so this is true just
            // when the try wins, and the winner is kept on the way.
            return pins(steps) && !winners.emplace_back(steps).empty();
        };
        if (measures)
            figures.blind =
                std::min(figures.blind, shareOf(options_.quick ? 200 : options_.count, [&] { return attempt(1); }));
        // The blind tries may have brought winners already; this fills them up to five, with a
        // second fling after 500 attempts. A quick run has to do with the blind ones.
        for (int i = 0; i < 2000 && winners.size() < 5 && !options_.quick; ++i) attempt(i < 500 ? 1 : 2);
        return winners;
    }

    // In rounds, each of which halves the field.
    Steps steadiestOf(const std::vector<Steps>& winners, std::size_t most) {
        // Needs at least one winner, or there is no front to return. Scores add up over the
        // rounds, four unsteady replays in each, and the better half stays: 50, 25, 12, 6, 3, 1.
        std::vector<std::pair<float, Steps>> field;
        for (std::size_t i = 0; i < std::min(most, winners.size()); ++i) field.emplace_back(0, winners[i]);
        while (field.size() > 1) {
            for (auto& [score, steps] : field) score += shareOf(4, [&] { return pins(unsteady(steps)); });
            std::ranges::sort(field, std::greater());
            field.resize(field.size() / 2);
        }
        return field.front().second;
    }

    pilots::Player& player_;
    Flings flings_{player_};
    std::string level_;
    Options options_;
    engine::RandomEngine chance_{7};
    Steps earlier_;   // the tries that have pinned the sausages before this one
    int origin_ = 0;  // the step at which the hand brings this one
};

void write(const std::string& level, const std::string& file, const std::string& text) {
    const std::filesystem::path folder = "content/dranbe/recorded/" + level;
    std::filesystem::create_directories(folder);
    std::ofstream(folder / file) << text;
}

// The first screen is measured and the second only needs a winner of its own, while -stranded
// counts on both. False stands for a failed start, a level without a winner, too many stranded
// sausages or errors of the player.
bool searchLevel(const std::string& level, const Options& options) {
    bool fine = true;
    for (int screen = 0; screen < Flings::SCREENS; ++screen) {
        pilots::Player player("dranbe");
        Flings flings(player);
        flings.chooseScreen(screen);
        if (!player.start() || !flings.waitForLevel()) return false;
        player.seconds(2);
        if (!flings.loadAfresh(level, 1)) {
            std::fprintf(stderr, "%s: no class is entered under this name, or its files are broken\n", level.c_str());
            return false;
        }
        Search search(player, level, options);
        if (options.stranded) {
            const int stranded = search.countStranded("build/stranded/" + level + std::to_string(screen) + "-");
            std::printf("%s, screen %d: %d of %d stranded\n", level.c_str(), screen, stranded, options.count);
            // One in 200 is still allowed, so with fewer than 200 tries a single one is too many.
            fine &= 200 * stranded <= options.count && player.errors().empty();
            continue;
        }
        const auto winner = search.run(screen == 0);
        const auto percent = [](float share) { return std::to_string(std::lround(100 * share)) + " %"; };
        const std::string figures = "blind " + percent(search.figures.blind) +
                                    (winner ? ", practised " + percent(search.figures.practised) : "") + ", tap " +
                                    percent(search.figures.tap);
        // Printed before the winner is looked at, so a level that nobody wins still shows its
        // figures.
        if (screen == 0) std::printf("%s: %s\n", level.c_str(), figures.c_str());
        if (options.quick) return player.errors().empty();
        if (!winner) {
            std::fprintf(stderr, "%s: no try wins on screen %d\n", level.c_str(), screen);
            return false;
        }
        // The number of steps comes before them: four steps give "state -seed 1 -steps 4 740 760
        // 820 840".
        std::string state =
            "state -seed " + std::to_string(winner->seed) + " -steps " + std::to_string(winner->steps.size());
        for (int step : winner->steps) state += " " + std::to_string(step);
        write(level, "state" + std::to_string(screen), state + "\n");
        if (screen == 0) write(level, "figures.txt", figures + "\n");
        if (!player.errors().empty()) return false;
    }
    return fine;
}

}  // namespace

int main(int count, char** words) {
    Options options;
    std::vector<std::string> levels;
    for (int i = 1; i < count; ++i) {
        const std::string word = words[i];
        if (word == "-quick") {
            options.quick = true;
        } else if (word == "-stranded") {
            options.stranded = true;
        } else if (word == "-count" && i + 1 < count) {
            // Smaller counts are raised to 50. If "-count" is the last word, no number follows and
            // it ends up among the levels.
            options.count = std::clamp(engine::leadingInt(words[++i]), 50, 100'000);
        } else if (word == "-cycle" && i + 1 < count) {
            options.cycle = std::clamp(engine::leadingInt(words[++i]), 0, 10'000);
        } else {
            levels.push_back(word);
        }
    }
    // A first level that starts with "-" is an option unknown here. The folder must be there
    // because the paths are relative to the project.
    if (levels.empty() || levels.front().starts_with("-") || !std::filesystem::is_directory("content/dranbe")) {
        std::fputs(USAGE, stderr);
        return 2;
    }
    if (options.count == 0) options.count = options.stranded ? 200 : 1000;
    if (options.stranded) std::filesystem::create_directories("build/stranded");
    engine::setPrintsDebugLines(false);
    // Sends out each line when it is complete, so the results of long searches can be followed
    // through a pipe too.
    std::setvbuf(stdout, nullptr, _IOLBF, 0);
    bool allWon = true;
    // &= doesn't stop at the first failure, so the remaining levels are still played.
    for (const std::string& level : levels) allWon &= searchLevel(level, options);
    return allWon ? 0 : 1;
}
