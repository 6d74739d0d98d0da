#pragma once

#include <vector>

namespace quorvel {

class GameLevelId;

// How well a level was played: by the player's moves among those of the best solutions.
struct LevelGrade {
    int percent = 100;               // 1 to 100
    int stars = 3;                   // 1 to 3
    const char* rating = "perfect";  // key of the text that says so

    // `solutionMoves`: the moves of the best solutions, the shortest first. Without any the player is perfect.
    static LevelGrade of(int moves, const std::vector<int>& solutionMoves, int solutionCount);
    static int starsOf(int percent);

    // Keeps it when it is the player's best on that level. False when it isn't.
    bool store(const GameLevelId* level) const;
};

}  // namespace quorvel
