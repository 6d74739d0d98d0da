#pragma once

#include <vector>

namespace quorvel {

class GameLevelId;

// The solutions of a level, as its file lists them.
struct LevelSolutions {
    std::vector<int> moves;  // of the best ones, added up over the stages
    int count = 0;           // of all; 0 where chance has a hand in the level, and there is nothing to measure by

    static LevelSolutions read(const GameLevelId* level);
};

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
