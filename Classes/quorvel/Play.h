#pragma once

namespace muvex::random {
class Generator;
}

namespace quorvel {

class BlockSet;
class BoardSolutionCalculator;
class GameMode;
class MainGameBoard;
class QRVGameplayController;
class QRVGameplayModel;
class QRVGameplayScene;

// What is being played right now, for everything that belongs to a level. The session must be there; without a level
// there is no mode, no board, no set and no calculator.
namespace play {

QRVGameplayController* controller();
QRVGameplayModel* model();
QRVGameplayScene* scene();
GameMode* mode();
MainGameBoard* board();
MainGameBoard* getBoard();  // null also without a session, for those who may outlive it
BlockSet* blockSet();       // the one that the player steers
BoardSolutionCalculator* solutions();

// What the model asks of the scene and the controller, without having to know them.
void showBoard(MainGameBoard* board);
void beginUnseen(GameMode* mode);  // moves are only tried out
void leaveLevel();
muvex::random::Generator* recordedChance();  // null unless play is being recorded

}  // namespace play

}  // namespace quorvel
