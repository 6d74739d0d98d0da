#pragma once

#include "common/model/ListedAppSession.h"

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
        MissionBestScore,  // by level, from 1 on: the lesson isn't counted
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
    };
};

// The player's progress and purchases.
class VSHAppSession : public common::ListedAppSession {
public:
    static constexpr int LAST_LEVEL = 10000;  // that has a best score of its own
    static constexpr int MOST_COINS = 999'999'999;

    static VSHAppSession* instance;

    VSHAppSession();  // becomes the instance, which keeps it alive
    static void clearSession();

    // Hints and first times begin anew until the next launch. What the player has earned comes through: the running
    // game holds half of it, and the next purchase would write the other half away.
    void resetState();
};

}  // namespace vashtel
