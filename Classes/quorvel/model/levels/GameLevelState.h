#pragma once

#include "quorvel/model/history/GameLevelStageMoves.h"
#include "quorvel/model/levels/GameLevelId.h"
#include "quorvel/model/levels/GameLevelSources.h"

#include <cstdint>

namespace quorvel {

// What has happened on a level since the game was started. Only the last few levels are remembered, and nothing is
// stored. Times are milliseconds in front of the player.
class GameLevelState : public engine::Ref {
public:
    static int playSequenceCounter;

    explicit GameLevelState(const GameLevelId* id) : id_(id->clone()) {}

    GameLevelId* getId() const { return id_; }
    int getPlaySequence() const { return playSequence_; }  // levels in the order in which they were entered
    int getNumberOfGameOversInSequence() const { return gameOvers_; }
    int getNumberOfCompletedStages() const { return completedStages_; }  // of the present attempt
    int64_t getTimeSinceFirstLoaded() const;                             // since it was entered last
    int64_t getLevelDuration() const { return unloadedAt_ - loadedAt_; }
    GameLevelLoadSource getLoadSource() const { return loadSource_; }
    GameLevelUnloadSource getUnloadSource() const { return unloadSource_; }

    void onLevelLoadedFirstTime();
    void onLevelLoaded(GameLevelLoadSource source);
    void onLevelUnloaded(GameLevelUnloadSource source);
    void onStageCompleted(int completedStages) { completedStages_ = completedStages; }
    void onGameOver() { ++gameOvers_; }
    void onCompleted();
    bool isCompleted() const { return completed_; }

    // What was shown to the player on this level.
    void onShowAd() { adShown_ = true; }
    bool didShowAd() const { return adShown_; }
    void onShowReviewRequest() { reviewRequestShown_ = true; }
    bool didShowReviewRequest() const { return reviewRequestShown_; }
    void onCallForActionShown() { callForActionShown_ = true; }
    void resetCallForActionShown() { callForActionShown_ = false; }
    bool isCallForActionShown() const { return callForActionShown_; }

    // The moves of the stage that was played last, to be made again; null when there are none.
    void setLastStageMoves(GameLevelStageMoves* moves) { lastStageMoves_ = moves; }
    GameLevelStageMovesIterator* createLastStageMovesIterator() const;

private:
    muvex::AtomicRef<GameLevelId*> id_;
    int playSequence_ = 0;
    int gameOvers_ = 0;
    int completedStages_ = 0;
    int64_t firstLoadedAt_ = 0;
    int64_t loadedAt_ = 0;
    int64_t unloadedAt_ = 0;
    bool loaded_ = false;
    bool adShown_ = false;
    bool reviewRequestShown_ = false;
    bool callForActionShown_ = false;
    bool completed_ = false;
    GameLevelLoadSource loadSource_ = GameLevelLoadSource::Other;
    GameLevelUnloadSource unloadSource_ = GameLevelUnloadSource::Other;
    muvex::AtomicRef<GameLevelStageMoves*> lastStageMoves_;
};

}  // namespace quorvel
