#pragma once

#include "common/model/ListedAppSession.h"

namespace quorvel {

class GameLevelId;

// The puzzle's progress and settings. Read and write them by key: muvex::persistencehelper::key(AppSession::HintCount).
class AppSession : public common::ListedAppSession {
public:
    // Stored games and override files know the names, the rest of the game these numbers.
    enum PersistentKey : int {
        StartOption = 0,  // the first screen: "continue", "menu", "level" or "promo"
        FirstTimePlay = 1,
        MoveSensitivity = 2,  // 0 to 100
        ColorBlindEnabled = 3,
        VibrationEnabled = 4,
        AutoSolveHintEnabled = 5,
        ReplayHintEnabled = 6,
        Language = 7,  // "": the device's
        MusicEnabled = 8,
        SfxEnabled = 9,
        ShareNotificationEnabled = 10,  // by share prompt, as the two below
        ShareNotificationCountdown = 11,
        ShareNotificationFrequency = 12,
        GameOverSolutionDetectedEnabled = 13,
        UnlockedLevelPack = 14,  // may be one more than the last pack: then everything is done
        ShowNextLevelPackUnlocked = 15,
        CharacterUnlocked = 16,  // by character
        CurrentCharacter = 17,
        LevelStarPercentage =
            18,  // by GameLevelId::encode(), as those down to LevelAutoSolveUseCount; above 0: finished
        LevelMovesAndDrops = 19,
        LevelTimeSpent = 20,
        LevelStartedTimeStamp = 21,
        LevelEndTimeStamp = 22,
        LevelRetryCount = 23,
        LevelAutoSolveUseCount = 24,
        ChapterStarsPercentage = 25,  // by pack
        ChapterCompletedLevels = 26,
        HeartCount = 27,
        LastHeartRestoreTime_FromNetwork = 28,
        LastHeartRestoreTime_Local = 29,
        LastHeartRestoreTime_IsNetworkTimeReliable = 30,
        AnalyticsDryRun = 31,
        FlushPersistenceEnabled = 33,
        Achievement_FirstStep = 34,
        Achievement_GettingAHangOfIt = 35,
        Achievement_AllBlocksOnBoard = 36,
        Achievement_MultiStageLevels = 37,
        Achievement_TutorialComplete = 38,
        Achievement_WorldIsSpinning = 39,
        Achievement_ToughShape = 40,
        Achievement_LearnByExploring = 41,
        Achievement_FirstMistake = 42,
        Achievement_UsedAHint = 43,
        Achievement_FastForwarding = 44,
        Achievement_UnlockedPack = 46,  // by pack, as those below
        Achievement_FinishPercent25 = 47,
        Achievement_FinishPercent50 = 48,
        Achievement_FinishPercent75 = 49,
        Achievement_FinishPercent90 = 50,
        Achievement_FinishPercent100 = 51,
        HintCount = 53,
        Unknown = 54,
    };

    static muvex::AtomicRef<AppSession*> instance;
    static void clearSession();

    AppSession();

    GameLevelId* getMaxLevel();  // the last level with any stars, else the first one
};

}  // namespace quorvel
