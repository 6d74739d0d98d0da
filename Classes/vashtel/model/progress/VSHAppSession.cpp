/*
 * Declares the values that outlast a launch and holds the one session through which they are
 * reached. The list ties each key to its stored name and default, and some keys to a range of
 * indexes as well. Constructing a session replaces the previous instance. resetState copies what
 * has been earned, resets everything and puts the copies back; which keys are earned is decided by
 * their place in the Key enum, so the order there matters.
 */
#include "vashtel/model/progress/VSHAppSession.h"

#include <utility>

namespace vashtel {

namespace {

// The names are what saved values are found by: a changed name makes the player start again from
// the default. A key with a range at the end holds a separate value for each index, such as a best
// score for each level.
std::vector<VSHAppSession::Entry> listStoredKeys() {
    // Still fits a 32-bit int, whose limit is 2,147,483,647, and so does the sum of two such
    // values.
    constexpr int MANY = 1'000'000'000;
    // Shared by the keys that are indexed by character or by theme. More of either than the range
    // covers needs a wider one here.
    const muvex::MultiRange<int> toTwenty{{0, 20}};
    return {
        {Key::FirstTimeSelectMode, "lifecycle_firstTimeSelectMode", true},
        {Key::LevelIndex, "progress_levelIndex", 0, 1'000'000},
        {Key::EasyAdvanceEnabled, "progress_easyAdvanceEnabled", false},
        {Key::HighestAvailableObstacleIndex, "progress_highestAvailableObstacleIndex", 0, 9},
        {Key::AllMissionsComplete, "progress_allMissionsComplete", false},
        {Key::ColliderObstaclesEnabled, "progress_colliderObstaclesEnabled", false},

        {Key::TutorialIntro, "tutorial_intro", false},
        {Key::TutorialHoldDown, "tutorial_holdDown", false},
        {Key::TutorialReleaseAtRightTime, "tutorial_releaseAtRightTime", false},
        {Key::TutorialCollectToStayAlive, "tutorial_collectToStayAlive", false},
        {Key::TutorialDoubleTouch, "tutorial_doubleTouch", false},
        {Key::TutorialFirstGameOver, "tutorial_firstGameOver", false},
        {Key::TutorialMissionShown, "tutorial_missionShown", false},
        {Key::TutorialTimedShown, "tutorial_timedShown", false},
        {Key::TutorialShuffleShown, "tutorial_shuffleShown", false},
        {Key::TutorialFeedShown, "tutorial_feedShown", false},
        {Key::TutorialRaceShown, "tutorial_raceShown", false},
        {Key::TutorialGravityShown, "tutorial_gravityShown", false},

        {Key::MissionEnabled, "mission_enabled", true},
        {Key::MissionNumber, "mission_missionNumber", 0, MANY},
        {Key::MissionBestScore, "mission_bestScore", 0, MANY, {{0, VSHAppSession::LAST_LEVEL}}},
        {Key::MissionTimesPlayed, "mission_timesPlayed", 0, MANY},
        {Key::MissionCirclesPassed, "mission_circlesPassed", 0, MANY},
        {Key::MissionBestCombo, "mission_bestCombo", 0, MANY},

        {Key::TimedEnabled, "timed_enabled", false},
        {Key::TimedBestScore, "timed_bestScore", 0, MANY},
        {Key::TimedTimesPlayed, "timed_timesPlayed", 0, MANY},
        {Key::TimedCirclesPassed, "timed_circlesPassed", 0, MANY},
        {Key::TimedBestCombo, "timed_bestCombo", 0, MANY},

        {Key::FeedEnabled, "feed_enabled", false},
        {Key::FeedBestScore, "feed_bestScore", 0, MANY},
        {Key::FeedTimesPlayed, "feed_timesPlayed", 0, MANY},
        {Key::FeedCirclesPassed, "feed_circlesPassed", 0, MANY},
        {Key::FeedBestCombo, "feed_bestCombo", 0, MANY},

        {Key::ShuffleEnabled, "shuffle_enabled", false},
        {Key::ShuffleBestScore, "shuffle_bestScore", 0, MANY},
        {Key::ShuffleTimesPlayed, "shuffle_timesPlayed", 0, MANY},
        {Key::ShuffleCirclesPassed, "shuffle_circlesPassed", 0, MANY},
        {Key::ShuffleBestCombo, "shuffle_bestCombo", 0, MANY},

        {Key::RaceEnabled, "race_enabled", false},
        {Key::RaceBestScore, "race_bestScore", 0, MANY},
        {Key::RaceTimesPlayed, "race_timesPlayed", 0, MANY},
        {Key::RaceCirclesPassed, "race_circlesPassed", 0, MANY},
        {Key::RaceBestCombo, "race_bestCombo", 0, MANY},

        {Key::GravityEnabled, "gravity_enabled", false},
        {Key::GravityBestScore, "gravity_bestScore", 0, MANY},
        {Key::GravityTimesPlayed, "gravity_timesPlayed", 0, MANY},
        {Key::GravityCirclesPassed, "gravity_circlesPassed", 0, MANY},
        {Key::GravityBestCombo, "gravity_bestCombo", 0, MANY},

        {Key::VehiclePurchased, "vehicle_purchased", 0, MANY},
        {Key::VehicleEquipped, "vehicle_equipped", 0, MANY},
        {Key::CoinCount, "coins_count", 0, VSHAppSession::MOST_COINS},
        {Key::ComebackFirstDayRewardGiven, "coins_comebackFirstDayRewardGiven", false},
        {Key::RateRewardGiven, "coins_rateRewardGiven", false},
        {Key::FbRewardGiven, "coins_fbRewardGiven", false},
        {Key::CharacterIsBought, "characters_isBought", false, {}, toTwenty},
        {Key::CharacterSelectedIndex, "characters_selectedIndex", 0, 10},
        {Key::ThemeIsActive, "themes_isActive9", false, {}, toTwenty},
        {Key::ThemeIsBought, "themes_isBought9", false, {}, toTwenty},
        {Key::ThemesBoughtCount, "themes_boughtCount9", 0, MANY},
        {Key::NotificationCountdown, "notification_countdown", 0, {}, {{0, 7}}},  // below 0 when it is overdue
        {Key::NotificationFrequency, "notification_frequency", 0, MANY, {{0, 7}}},
    };
}

// So is having been through the first lesson: before that, the pause doesn't lead to the menu.
bool isEarned(int key) {
    // Two stretches of the enum, both ends included: LevelIndex to TutorialIntro are 1 to 6,
    // MissionEnabled to ThemesBoughtCount are 18 to 59. The first mode choice (0), the other
    // tutorial keys (7 to 17) and the two notification keys fall outside. A new key placed within
    // a stretch counts as earned without further change.
    return (key >= Key::LevelIndex && key <= Key::TutorialIntro) ||
           (key >= Key::MissionEnabled && key <= Key::ThemesBoughtCount);
}

}  // namespace

VSHAppSession* VSHAppSession::instance = nullptr;

// The old instance has to be released before this one takes its place; the other way round,
// clearSession would release the new session. The retain is matched by the release in
// clearSession.
VSHAppSession::VSHAppSession() : ListedAppSession(listStoredKeys()) {
    clearSession();
    instance = this;
    retain();
}

void VSHAppSession::clearSession() {
    // The pointer is cleared before the release, so nothing that runs during it can find the old
    // session through instance. A second call does nothing.
    if (instance) std::exchange(instance, nullptr)->release();
}

void VSHAppSession::resetState() {
    struct Earned {
        int index, key;
        engine::Value value;
    };
    // Filled completely before the reset. With 120 coins and a best score of 40 at level 3, it
    // holds index 0 with CoinCount and 120, and index 3 with MissionBestScore and 40.
    std::vector<Earned> earned;
    const auto keep = [&earned](muvex::PersistedProperty* property, int index) {
        // A value at its default needs no copy, as the reset brings it to the same state. That
        // keeps the list short although the best scores alone span thousands of levels.
        if (!property->isCurrentlyDefaultValue())
            earned.push_back({index, property->getIntKey(), property->getValue()});
    };
    // The loop relies on NotificationFrequency being the last key of the enum and on the ids
    // having no gaps.
    for (int key = 0; key <= Key::NotificationFrequency; ++key) {
        muvex::PersistedProperty* property = getProperty(key);
        if (!isEarned(key)) continue;
        if (auto* indexed = dynamic_cast<muvex::MultiPersistedProperty*>(property)) {
            indexed->getIndexRange().enumerate([&](int index) {
                // An indexed property shows one value at a time, so the index must be chosen
                // before keep reads it.
                indexed->setIndex(index);
                keep(indexed, index);
            });
        } else {
            // A plain property has a single value; 0 merely fills the index.
            keep(property, 0);
        }
    }
    // From here on the old values exist only in the list.
    resetAllProperties(false);
    // Each value goes back under the index and key it was read from.
    for (const Earned& one : earned) setPersistentPropertyValue(one.index, one.key, one.value);
}

}  // namespace vashtel
