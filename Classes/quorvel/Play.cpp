/*
 * Short ways from the current session to its parts, for code that holds none of them. Everything
 * is looked up anew at each call, so nothing here outlasts a session. A session has to exist,
 * except for getBoard, which gives null without one.
 */
#include "quorvel/Play.h"

#include "quorvel/QRVGameplaySession.h"
#include "quorvel/controller/QRVGameplayController.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/model/modes/GameMode.h"
#include "quorvel/model/solution/BoardSolutionCalculator.h"
#include "quorvel/view/QRVGameplayScene.h"

namespace quorvel::play {

QRVGameplayController* controller() { return QRVGameplaySession::getInstance()->getController(); }
QRVGameplayModel* model() { return QRVGameplaySession::getInstance()->getModel(); }
QRVGameplayScene* scene() { return QRVGameplaySession::getInstance()->getScene(); }
GameMode* mode() { return scene()->getCurrentMode(); }
MainGameBoard* board() { return scene()->getMainGameBoard(); }
MainGameBoard* getBoard() { return QRVGameplaySession::getInstance() ? board() : nullptr; }
// Null when the scene has no board yet.
BlockSet* blockSet() { return board() ? board()->getCurrentBlockSet() : nullptr; }
BoardSolutionCalculator* solutions() { return mode() ? mode()->getSolutionCalculator() : nullptr; }

void showBoard(MainGameBoard* board) { scene()->initMainGameBoard(board); }

void beginUnseen(GameMode* mode) {
    // The view is switched off first, so that the mode already begins without it.
    scene()->setViewEnabled(false);
    scene()->setGameMode(mode);
}

void leaveLevel() { controller()->unloadGameLevel(GameLevelUnloadSource::Other); }

muvex::random::Generator* recordedChance() {
    // Null unless play is being recorded, so callers have to check.
    return scene()->isRecordingGameplay() ? scene()->getTestRandomGenerator() : nullptr;
}

}  // namespace quorvel::play
