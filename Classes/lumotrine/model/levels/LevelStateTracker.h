#pragma once

#include "lumotrine/model/levels/Level.h"

namespace lumotrine {

// How far one run has come towards its level's goal.
struct LevelStateTracker {
    int getReached() const {  // of the level's amount, and maybe beyond
        return level.goal == Level::Goal::Dunks ? dunks : level.goal == Level::Goal::Score ? score : hoopsBurned;
    }
    bool isComplete() const { return getReached() >= level.amount; }

    Level level;
    int hoopsBurned = 0;
    int dunks = 0;
    int score = 0;
};

}  // namespace lumotrine
