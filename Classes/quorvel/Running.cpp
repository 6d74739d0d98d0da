/*
 * Leads from the current session to its parts, and names the object behind each interface that the
 * screens use. Nothing is stored here: each call asks the session anew, so the answers follow when
 * one session replaces another. Most of the functions need a session and do not check for it.
 */
#include "quorvel/controller/Running.h"

#include "quorvel/QRVGameplaySession.h"
#include "quorvel/controller/QRVGameplayController.h"
#include "quorvel/controller/hints/HintManager.h"
#include "quorvel/controller/lessons/QrvGameLevel.h"
#include "quorvel/model/QRVGameplayModel.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/model/modes/GameMode.h"
#include "quorvel/model/solution/BoardSolutionCalculator.h"
#include "quorvel/view/QRVGameplayScene.h"

namespace quorvel::running {

bool isRunning() { return QRVGameplaySession::getInstance() != nullptr; }
QRVGameplayController* controller() { return QRVGameplaySession::getInstance()->getController(); }
QRVGameplayModel* model() { return QRVGameplaySession::getInstance()->getModel(); }
QRVGameplayScene* scene() { return QRVGameplaySession::getInstance()->getScene(); }
GameMode* mode() { return scene()->getCurrentMode(); }
// Checks for the session itself, so that this and blockSet(), which builds on it, give null
// without one.
MainGameBoard* board() { return isRunning() ? scene()->getMainGameBoard() : nullptr; }
BlockSet* blockSet() { return board() ? board()->getCurrentBlockSet() : nullptr; }
// Null while the scene has no mode. The session must still be there, since mode() goes through the
// scene.
BoardSolutionCalculator* solutions() { return mode() ? mode()->getSolutionCalculator() : nullptr; }

Display& display() { return model()->getDisplay(); }

}  // namespace quorvel::running

// Who answers what the screens ask.
namespace quorvel::flow {

ScreenFlow* screens() { return running::controller(); }
LevelFlow* levels() { return running::controller(); }
BoxFlow* boxes() { return running::controller(); }
OutsideWorld* outside() { return running::controller(); }
ChosenCharacter* chosenCharacter() { return running::controller(); }
HintStock* hints() { return running::model()->getHintManager(); }
LevelWishes* levelWishes() { return running::mode() ? running::mode()->getLevel() : nullptr; }

}  // namespace quorvel::flow
