#pragma once

namespace quorvel {

// Why a level is loaded, unloaded or lost. Events carry the number, statistics the name.
enum class GameLevelLoadSource : int { Selected = 0, Continued = 1, CameBack = 2, Restarted = 3, Other = 4 };

enum class GameLevelUnloadSource : int {
    Complete = 0,
    GameOver = 1,
    Restart = 2,  // counted among "Other"
    Leave = 3,
    LeaveForPrevious = 4,
    Continued = 5,
    Skipped = 6,
    Other = 7,
};

enum class GameOverReason : int { NoMoves = 0, NoSolution = 1, NoMatch = 2, Spikes = 3, WrongColor = 4 };

const char* getSourceName(GameLevelLoadSource source);
const char* getSourceName(GameLevelUnloadSource source);

}  // namespace quorvel
