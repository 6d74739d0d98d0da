#pragma once

#include "common/model/Stored.h"

namespace shapes {

// How far the player has come through the numbered levels, and in the endless mode. Indices count from 0, and a run
// begins at the highest one.
class Career {
public:
    int getLevelIndex() const { return levelIndex_; }  // being played, or next
    void setLevelIndex(int index) {
        levelIndex_ = index;
        winKept_ = false;
    }
    int getHighestLevelIndex() const { return highestLevelIndex_.get(); }  // that is open
    void keepWin();        // of the current level, in the frame in which it is won
    void completeLevel();  // keeps the win, if that hasn't happened, and goes on to the next
    bool hasOpenedLevel() const { return openedLevel_; }  // by the last win: a replay opens none

    int getEndlessScore() const { return endlessScore_; }  // of the last game
    int getHighestEndlessScore() const { return highestEndlessScore_.get(); }
    void completeEndlessLevel(int score);
    bool isEndlessScoreNewBest() const { return newBest_; }  // better than all before it

private:
    common::Stored<int> highestLevelIndex_{"levelIndexPersistenceKey", 0};
    common::Stored<int> highestEndlessScore_{"endlessScorePersistenceKey", 0};
    int levelIndex_ = highestLevelIndex_.get();
    int endlessScore_ = 0;
    bool winKept_ = false;
    bool openedLevel_ = false;
    bool newBest_ = false;
};

}  // namespace shapes
