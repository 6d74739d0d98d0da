/*
 * Defines the keys under which progress and settings are stored, and finds the furthest finished
 * level. The constructor hands the table from `listKeys` to the base class, through which values
 * are then read. Level values are stored once per level code, and `getMaxLevel` goes through the
 * same codes, so the two can't drift apart.
 */
#include "quorvel/model/progress/AppSession.h"

#include "quorvel/model/levels/GameLevelId.h"

namespace quorvel {

namespace {

// Packs count from 1 here: the first has the codes from 1000 to 1050, the eighth those from 8000
// to 8050.
muvex::MultiRange<int> getLevelCodes() {
    muvex::MultiRange<int> codes;
    for (int pack = 1; pack <= 8; ++pack) codes.add({pack * 1000, pack * 1000 + 50});
    return codes;
}

// The names are what stored games hold. Numbers that the game reckons with or looks things up by have a largest value.
std::vector<AppSession::Entry> listKeys() {
    // The ranges say which sub-keys an entry has, one value for each. Packs count from 0 here,
    // unlike in the level codes.
    const muvex::MultiRange<int> upToTen{{0, 10}}, packs{{0, 7}}, levels = getLevelCodes();
// Gives both the number and the name of a key. Renaming an enumerator therefore changes the stored
// name too, and values under the old one are no longer found. A row goes on with the default, the
// largest value and the sub-keys; `{}` leaves the largest value open. HeartCount, for one, starts
// at 5 and ends at 1000.
#define KEY(name) AppSession::name, #name
    return {
        {KEY(StartOption), "continue"},
        {KEY(FirstTimePlay), true},
        {KEY(MoveSensitivity), 30, 100},
        {KEY(ColorBlindEnabled), false},
        {KEY(VibrationEnabled), true},
        {KEY(AutoSolveHintEnabled), false},
        {KEY(ReplayHintEnabled), false},
        {KEY(Language), ""},
        {KEY(MusicEnabled), true},
        {KEY(SfxEnabled), true},
        {KEY(ShareNotificationEnabled), true, {}, upToTen},
        {KEY(ShareNotificationCountdown), 0, {}, upToTen},
        {KEY(ShareNotificationFrequency), 0, {}, upToTen},
        {KEY(GameOverSolutionDetectedEnabled), true},
        {KEY(UnlockedLevelPack), 0, 5},
        {KEY(ShowNextLevelPackUnlocked), false},
        {KEY(CharacterUnlocked), false, {}, upToTen},
        {KEY(CurrentCharacter), 0, 5},
        {KEY(LevelStarPercentage), 0, 100, levels},
        {KEY(LevelMovesAndDrops), 0, {}, levels},
        {KEY(LevelTimeSpent), 0, {}, levels},
        {KEY(LevelStartedTimeStamp), 0, {}, levels},
        {KEY(LevelEndTimeStamp), 0, {}, levels},
        {KEY(LevelRetryCount), 0, {}, levels},
        {KEY(LevelAutoSolveUseCount), 0, {}, levels},
        {KEY(ChapterStarsPercentage), 0, 100000, packs},
        {KEY(ChapterCompletedLevels), 0},
        {KEY(HeartCount), 5, 1000},
        {KEY(LastHeartRestoreTime_FromNetwork), "0"},
        {KEY(LastHeartRestoreTime_Local), "0"},
        {KEY(LastHeartRestoreTime_IsNetworkTimeReliable), false},
        {KEY(AnalyticsDryRun), false},
        {KEY(FlushPersistenceEnabled), true},
        {KEY(Achievement_FirstStep), false},
        {KEY(Achievement_GettingAHangOfIt), false},
        {KEY(Achievement_AllBlocksOnBoard), false},
        {KEY(Achievement_MultiStageLevels), false},
        {KEY(Achievement_TutorialComplete), false},
        {KEY(Achievement_WorldIsSpinning), false},
        {KEY(Achievement_ToughShape), false},
        {KEY(Achievement_LearnByExploring), false},
        {KEY(Achievement_FirstMistake), false},
        {KEY(Achievement_UsedAHint), false},
        {KEY(Achievement_FastForwarding), false},
        {KEY(Achievement_UnlockedPack), false, {}, packs},
        {KEY(Achievement_FinishPercent25), false, {}, packs},
        {KEY(Achievement_FinishPercent50), false, {}, packs},
        {KEY(Achievement_FinishPercent75), false, {}, packs},
        {KEY(Achievement_FinishPercent90), false, {}, packs},
        {KEY(Achievement_FinishPercent100), false, {}, packs},
        {KEY(HintCount), 0, 1000000},
        {KEY(Unknown), false},
    };
#undef KEY
}

}  // namespace

muvex::AtomicRef<AppSession*> AppSession::instance;

// `listKeys` is a free function, so it can run before the base class is constructed.
AppSession::AppSession() : ListedAppSession(listKeys()) {}

void AppSession::clearSession() { instance.reset(); }

GameLevelId* AppSession::getMaxLevel() {
    int last = 0;
    getLevelCodes().enumerate([&](int code) {
        // A later match replaces an earlier one, and gaps don't matter: with stars for 1003 and
        // 2001 alone, the result is 2001.
        if (getPersistentPropertyValue(code, LevelStarPercentage).asInt() > 0) last = code;
    });
    auto* id = GameLevelId::create();
    // No code is 0, so 0 means that no level has stars; the id then stays as it was created.
    if (last > 0) id->decode(last);
    return id;
}

}  // namespace quorvel
