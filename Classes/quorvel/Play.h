#pragma once

#include "quorvel/model/Kept.h"
#include "quorvel/model/levels/GameLevelSources.h"

#include <string>

namespace muvex::random {
class Generator;
}

namespace quorvel {

class BlockSet;
class BoardControl;
class BoardSolutionCalculator;
class BoardView;
class GameMode;
class HintManager;
class MainGameBoard;
class QRVGameplayController;
class QRVGameplayModel;
class QRVGameplayScene;
class QrvGameLevel;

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

// --- All that the model asks of the scene and the controller, without having to know them ---

void showBoard(MainGameBoard* board);
void beginUnseen(GameMode* mode);            // moves are only tried out
muvex::random::Generator* recordedChance();  // null unless play is being recorded

BoardView* createView(MainGameBoard* board);
BoardControl* createManualControl();
Kept<HintManager> createHintManager();

// The lesson of a level, and those who watch its player.
Kept<QrvGameLevel> createScript(int levelNumber, const std::string& tag);
void startScript(QrvGameLevel* script);
void stopScript(QrvGameLevel* script);

void setTouchesSteer(bool steer);
void stopSelectingBlock();
void tellMovedDown();
void tellStopped();
void tellRingFormed(int radius);

void loseLevel(GameOverReason reason);
void leaveLevel(GameLevelUnloadSource source);
void showResult(int moves);  // of the level that was completed, unless another one has begun

}  // namespace play

}  // namespace quorvel
