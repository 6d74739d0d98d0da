/*
 * Keeps the player's choices and results in persistent storage, and the ticked race lengths in
 * memory only. Counters have one slot for each stage, best times one for each pair of stage and
 * length. Results go to the stage stored last, so chooseStage has to come before the counting.
 */
#include "dreskel/model/career/Career.h"

#include "dreskel/model/players/AnimalDef.h"
#include "muvex/utils/persistencehelper.h"

#include <bitset>
#include <cstdio>

namespace dreskel {

using muvex::persistencehelper;

namespace {

constexpr int STAGES = 4;
constexpr int MOST = 999'999;

std::bitset<std::size(career::LENGTHS)> ticks;

int stage() { return persistencehelper::key(career::STAGE)->getint(); }
// Each stage takes three neighbouring slots: stage 2 with the medium length is 2 * 3 + 1 = 7.
// Another number of lengths would shift the times already stored.
int timeIndex(int stage) { return stage * static_cast<int>(std::size(career::LENGTHS)) + career::getLength(); }

void store(career::Key key, int value) {
    persistencehelper::key(key)->setint(value);
    persistencehelper::flush();
}

void countOne(career::Key key) {
    const int index = stage();  // first: the helper looks at one key at a time
    persistencehelper::key(key)->index(index)->deltaint(1, MOST);
    persistencehelper::flush();
}

int countOf(career::Key key, int index) { return persistencehelper::key(key)->index(index)->getint(); }

// 754 tenths become 1:15.4. Zero stands for no time.
std::string clockText(int tenths) {
    if (tenths == 0) return "none yet";
    char text[32];
    std::snprintf(text, sizeof text, "%d:%02d.%d", tenths / 600, tenths / 10 % 60, tenths % 10);
    return text;
}

}  // namespace

const std::vector<common::ListedAppSession::Entry>& career::entries() {
    const muvex::MultiRange<int> eachStage{{0, STAGES - 1}};
    // Slots 0 to 11, which must cover whatever timeIndex returns.
    const muvex::MultiRange<int> eachStageAndLength{{0, STAGES * static_cast<int>(std::size(LENGTHS)) - 1}};
    static const std::vector<common::ListedAppSession::Entry> all = {
        {STAGE, "currentLevelIndex", 0, STAGES - 1},
        {ANIMAL, "animal", AnimalDef::SHEEP, static_cast<int>(AnimalDef::definitions.size()) - 1},
        {STARS, "stars", 0, MOST},
        {RACES, "races", 0, MOST, eachStage},
        {LAPS, "laps", 0, MOST, eachStage},
        {WINS, "wins", 0, MOST, eachStage},
        {TOP_THREE, "topThree", 0, MOST, eachStage},
        {BEST_TIME, "bestTime", 0, MOST, eachStageAndLength},
    };
    return all;
}

void career::forgetTicks() { ticks.reset(); }
bool career::isTicked(int length) { return ticks[length]; }
void career::tick(int length, bool ticked) { ticks[length] = ticked; }

// Stops at the first tick, so medium and longest together give medium. The last index is the end
// of the search and needs no tick of its own.
int career::getLength() {
    int length = 0;
    while (length + 1 < std::ssize(LENGTHS) && !ticks[length]) ++length;
    return length;
}

int career::getLaps() { return LENGTHS[getLength()].laps; }
void career::chooseStage(int stage) { store(STAGE, stage); }

int career::getAnimal() { return persistencehelper::key(ANIMAL)->getint(); }
void career::chooseAnimal(int animal) { store(ANIMAL, animal); }

int career::getStars() { return persistencehelper::key(STARS)->getint(); }
// Stays at MOST once that is reached.
void career::addStar() { store(STARS, std::min(getStars() + 1, MOST)); }

void career::countRace() { countOne(RACES); }
void career::countLap() { countOne(LAPS); }

// A win counts among the top three as well. The time belongs to the length that is ticked now, so
// the ticks must stay as they were during the race.
void career::countResult(int place, float seconds) {
    if (place == 1) countOne(WINS);
    if (place <= 3) countOne(TOP_THREE);

    const int index = timeIndex(stage()), best = countOf(BEST_TIME, index);
    // Rounded to the nearest tenth: 75.36 seconds are stored as 754. At least 1, since 0 would
    // read as no time yet.
    const int tenths = std::clamp(static_cast<int>(std::lround(seconds * 10)), 1, MOST);
    // An equal time isn't written again.
    if (best != 0 && best <= tenths) return;
    persistencehelper::key(BEST_TIME)->index(index)->setint(tenths);
    persistencehelper::flush();
}

std::string career::describe(int stage) {
    constexpr std::pair<const char*, Key> COUNTS[] = {
        {"laps made", LAPS}, {"times played", RACES}, {"times won", WINS}, {"times top three", TOP_THREE}};
    std::string text = "best time: " + clockText(countOf(BEST_TIME, timeIndex(stage)));
    for (const auto& [what, key] : COUNTS)
        text += std::string("\n") + what + ": " + std::to_string(countOf(key, stage));
    return text;
}

}  // namespace dreskel
