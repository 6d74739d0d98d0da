#pragma once

namespace quorvel {

// Where the pause screen is opened from. Other numbers count as Play.
enum class PauseContext : int {
    GameOver = 0,       // the box after a lost level
    CallForAction = 1,  // the box at the start of a level
    Play = 2,
    ChapterPage = 3,  // these three lead to the options of the chapter screen
    MenuPage = 4,
    AfterChapters = 5,
};

}  // namespace quorvel
