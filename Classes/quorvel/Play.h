#pragma once

namespace quorvel {

class BlockSet;
class BoardSolutionCalculator;
class Display;
class GameMode;
class MainGameBoard;
class QRVGameplayController;
class QRVGameplayModel;
class QRVGameplayScene;

// What is being played right now, for everything that belongs to a level. The session must be there; without a level
// there is no mode, no board, no set and no calculator.
namespace play {

bool isRunning();  // whether the session is there
QRVGameplayController* controller();
QRVGameplayModel* model();
QRVGameplayScene* scene();
GameMode* mode();
MainGameBoard* board();
MainGameBoard* getBoard();  // null also without a session, for those who may outlive it
BlockSet* blockSet();       // the one that the player steers
BoardSolutionCalculator* solutions();

Display& display();  // which the model was handed

}  // namespace play

}  // namespace quorvel
