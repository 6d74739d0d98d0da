#pragma once

#include <string>

namespace lumotrine {

// What a level asks of the player, and how hard it makes that.
struct Level {
    enum class Goal { Dunks, Score, Burn };

    static Level at(int index);  // from 0; behind the last of the table each call draws a new one

    std::string getGoalText() const;
    int drawOwlCount() const;  // for one wire

    // Bombs, or owls at night, on each wire. The upper bound is reached only where it equals the lower.
    int minOwls = 0;
    int maxOwls = 0;
    float energyDrainSeconds = 10;  // that a full bar lasts
    Goal goal = Goal::Dunks;
    int amount = 1;
};

}  // namespace lumotrine
