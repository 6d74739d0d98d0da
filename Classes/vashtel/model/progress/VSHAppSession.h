#pragma once

#include "muvex/model/state/AppSession.h"

#include <set>
#include <string>

namespace vashtel {

// Everything that is kept from one launch to the next: persistencehelper::key(Key::CoinCount)->getint().
struct Key {
    enum Id : int {
        FirstTimeSelectMode,
        LevelIndex,
        EasyAdvanceEnabled,
        HighestAvailableObstacleIndex,
        AllMissionsComplete,
        ColliderObstaclesEnabled,

        TutorialIntro,
        TutorialHoldDown,
        TutorialReleaseAtRightTime,
        TutorialCollectToStayAlive,
        TutorialDoubleTouch,
        TutorialFirstGameOver,
        TutorialMissionShown,
        TutorialTimedShown,
        TutorialShuffleShown,
        TutorialFeedShown,
        TutorialRaceShown,
        TutorialGravityShown,

        MissionEnabled,
        MissionNumber,
        MissionBestScore,  // by level
        MissionTimesPlayed,
        MissionCirclesPassed,
        MissionBestCombo,

        TimedEnabled,
        TimedBestScore,
        TimedTimesPlayed,
        TimedCirclesPassed,
        TimedBestCombo,

        FeedEnabled,
        FeedBestScore,
        FeedTimesPlayed,
        FeedCirclesPassed,
        FeedBestCombo,

        ShuffleEnabled,
        ShuffleBestScore,
        ShuffleTimesPlayed,
        ShuffleCirclesPassed,
        ShuffleBestCombo,

        RaceEnabled,
        RaceBestScore,
        RaceTimesPlayed,
        RaceCirclesPassed,
        RaceBestCombo,

        GravityEnabled,
        GravityBestScore,
        GravityTimesPlayed,
        GravityCirclesPassed,
        GravityBestCombo,

        VehiclePurchased,
        VehicleEquipped,
        CoinCount,
        ComebackFirstDayRewardGiven,
        RateRewardGiven,
        FbRewardGiven,
        CharacterIsBought,  // by character
        CharacterSelectedIndex,
        ThemeIsActive,  // by theme, as is the next
        ThemeIsBought,
        ThemesBoughtCount,
        NotificationCountdown,  // by kind of prompt, as is the next
        NotificationFrequency,

        Count
    };
};

// The player's progress and purchases. A stored number that is out of its range is logged once and read as the nearest
// one that makes sense, so that the rest of the game can trust what it reads.
class VSHAppSession : public muvex::AppSession {
public:
    static constexpr int LAST_LEVEL = 10000;  // that has a best score of its own
    static constexpr int MOST_COINS = 999'999'999;

    static VSHAppSession* instance;

    VSHAppSession();  // becomes the instance, which keeps it alive
    static void clearSession();

    void init() override;
    // For developers: the entity "bootstrap" of this file overwrites stored values by name. No file is no error.
    virtual void loadConfig(const std::string& fileName);
    virtual void initPersistentKeyMapping();
    virtual void validatePersistentKeyNames();

    const engine::Value& getPersistedProperty(muvex::PersistedProperty* property, int index) override;

private:
    engine::Value corrected_;  // what the last read gave in place of a number out of range
    std::set<std::string> reported_;
};

}  // namespace vashtel
