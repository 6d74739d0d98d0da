#pragma once

namespace quorvel {

class BlockSet;
class BoardSolutionCalculator;
class Display;
class GameMode;
class MainGameBoard;
class QRVGameplayModel;

// Of the running game, for everything that belongs to a level. Without a level there is no mode, no board, no set and
// no calculator. Without a session only the first two may be asked.
namespace running {

bool isRunning();
MainGameBoard* board();
QRVGameplayModel* model();
GameMode* mode();
BlockSet* blockSet();  // the one that the player steers
BoardSolutionCalculator* solutions();
Display& display();  // which the model was handed

}  // namespace running

}  // namespace quorvel
