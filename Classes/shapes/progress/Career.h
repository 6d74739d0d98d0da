#pragma once

#include "common/model/Stored.h"

namespace shapes {

// How far the player has come through the numbered levels, and in the endless mode. Indices count from 0, and a run
// begins at the highest one.
class Career {
public:
    int getLevelIndex() const { return levelIndex_; }  // being played, or next
    void setLevelIndex(int index) { levelIndex_ = index; }
    int getHighestLevelIndex() const { return highestLevelIndex_.get(); }  // that is open
    void completeLevel();                                                  // and go on to the next

    int getEndlessScore() const { return endlessScore_; }  // of the last game
    int getHighestEndlessScore() const { return highestEndlessScore_.get(); }
    void completeEndlessLevel(int score);

private:
    common::Stored<int> highestLevelIndex_{"levelIndexPersistenceKey", 0};
    common::Stored<int> highestEndlessScore_{"endlessScorePersistenceKey", 0};
    int levelIndex_ = highestLevelIndex_.get();
    int endlessScore_ = 0;
};

}  // namespace shapes
