#pragma once

#include "lumotrine/model/levels/Level.h"

namespace lumotrine {

// How far one run has come towards its level's goal.
struct LevelStateTracker {
    bool isComplete() const {
        const int reached = level.goal == Level::Goal::Dunks   ? dunks
                            : level.goal == Level::Goal::Score ? score
                                                               : hoopsBurned;
        return reached >= level.amount;
    }

    Level level;
    int hoopsBurned = 0;
    int dunks = 0;
    int score = 0;
};

}  // namespace lumotrine
