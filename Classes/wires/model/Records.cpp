/*
 * Keeps the best score of each world and works out which worlds are open, writing scores and
 * unlocks to the key-value store as they change. load() has to run first, since setRecord()
 * compares with the score in memory. Both rebuild the list of available worlds from
 * highestUnlocked_, which discards what setLevelTypeAvailable() changed; that choice is never
 * stored.
 */
#include "wires/model/Records.h"

#include "common/model/Stored.h"
#include "engine/base/Random.h"
#include "engine/files/KeyValueStore.h"
#include "muvex/utils/Assertion.h"

#include <algorithm>
#include <utility>

namespace wires {

namespace {

constexpr const char* HIGHEST_UNLOCKED_KEY = "highestUnlockedLevelType";
constexpr const char* HIGHEST_PLAYED_KEY = "highestPlayedLevelType";
// A mark is reached at the score itself: going from 12 to 13 passes the first.
constexpr int UNLOCKING_SCORES[] = {13, 23};

std::string recordKey(int type) { return "record" + std::to_string(type); }

}  // namespace

void Records::load() {
    highestUnlocked_ = common::readStoredInt(HIGHEST_UNLOCKED_KEY, 0, HIGHEST_SCORE);
    highestPlayed_ = common::readStoredInt(HIGHEST_PLAYED_KEY, -1, HIGHEST_SCORE);
    for (int type = 0; type < LEVEL_TYPE_COUNT; ++type) {
        records_[type] = common::readStoredInt(recordKey(type), 0, HIGHEST_SCORE);
    }
    offerUnlockedTypes();
}

void Records::offerUnlockedTypes() {
    available_.clear();
    // highestUnlocked_ grows with marks passed in each world and may exceed the last type, so both
    // limits are needed.
    for (int type = 0; type < LEVEL_TYPE_COUNT && type <= highestUnlocked_; ++type) {
        available_.push_back(static_cast<LevelType>(type));
    }
}

int Records::getRecord(LevelType type) const {
    const int index = static_cast<int>(type);
    return muvex::Assertion::make(isLevelType(index)) ? records_[index] : 0;
}

void Records::setRecord(LevelType type, int score, int mostWorlds) {
    const int index = static_cast<int>(type);
    if (!muvex::Assertion::make(isLevelType(index))) return;
    // The score is stored as given, even when it is lower than before.
    const int before = std::exchange(records_[index], score);
    auto& store = engine::KeyValueStore::get();
    store.setInt(recordKey(index), score);

    const auto passed =
        std::ranges::count_if(UNLOCKING_SCORES, [&](int mark) { return before < mark && score >= mark; });
    if (passed == 0) return;
    // From 10 to 25 both marks are passed, but with mostWorlds at 1 only one world opens.
    highestUnlocked_ += std::min(static_cast<int>(passed), mostWorlds);
    store.setInt(HIGHEST_UNLOCKED_KEY, highestUnlocked_);
    offerUnlockedTypes();
}

bool Records::markPlayed(LevelType type) {
    if (highestPlayed_ >= static_cast<int>(type)) return false;
    engine::KeyValueStore::get().setInt(HIGHEST_PLAYED_KEY, ++highestPlayed_);
    return true;
}

bool Records::isLevelTypeAvailable(LevelType type) const {
    // An empty list still offers SunnySky, in step with drawAvailableLevelType().
    return available_.empty() ? type == LevelType::SunnySky : std::ranges::find(available_, type) != available_.end();
}

void Records::setLevelTypeAvailable(LevelType type, bool available) {
    if (!available) {
        std::erase(available_, type);
    } else if (std::ranges::find(available_, type) == available_.end()) {
        available_.push_back(type);
    }
}

LevelType Records::drawAvailableLevelType() const {
    if (available_.empty()) return LevelType::SunnySky;
    return engine::pickOne(available_);
}

}  // namespace wires
