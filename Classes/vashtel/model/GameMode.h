#pragma once

namespace vashtel {

// The numbers are those of the menus and the stored keys.
enum class GameMode { Mission, Gravity, Feed, Shuffle, Timed, Race };

enum class GameOverReason { OutOfTime, ShipDestroyed, RaceEnemyLost };

}  // namespace vashtel
