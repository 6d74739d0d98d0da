#pragma once

namespace quorvel {

class BlockSet;
class BoardSolutionCalculator;
class Display;
class GameMode;
class MainGameBoard;
class QRVGameplayModel;

// Of the running game, for everything that belongs to a level. The session must be there; without a level there is no
// mode, no board, no set and no calculator.
namespace running {

QRVGameplayModel* model();
GameMode* mode();
MainGameBoard* board();
BlockSet* blockSet();  // the one that the player steers
BoardSolutionCalculator* solutions();
Display& display();  // which the model was handed

// These two may be asked without a session.
bool isRunning();
MainGameBoard* getBoard();

}  // namespace running

}  // namespace quorvel
