#pragma once

namespace quorvel {

// Why a level is loaded, unloaded, lost or paused. Events carry the numbers, boxed.

enum class GameLevelLoadSource : int { Selected = 0, Continued = 1, CameBack = 2, Restarted = 3, Other = 4 };

enum class GameLevelUnloadSource : int {
    Complete = 0,
    GameOver = 1,
    Leave = 3,
    LeaveForPrevious = 4,
    Continued = 5,
    Skipped = 6,
    Other = 7,
};

enum class GameOverReason : int {
    NoMoves = 0,     // the move limit is used up
    NoSolution = 1,  // the search found no way to finish the shape
    NoMatch = 2,     // the picked-up shape doesn't fit
    Spikes = 3,
    WrongColor = 4,  // touched a block that is held back for a later stage
};

// Where the pause screen was opened from.
enum class PauseContext : int {
    GameOver = 0,
    CallForAction = 1,
    Playing = 2,
    Chapters = 3,  // this and the next two: a page of the chapter screen
    FirstChapterPage = 4,
    LastChapterPage = 5,
};

}  // namespace quorvel
