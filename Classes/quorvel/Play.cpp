#include "quorvel/Play.h"

#include "quorvel/QRVGameplaySession.h"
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
BlockSet* blockSet() { return board() ? board()->getCurrentBlockSet() : nullptr; }
BoardSolutionCalculator* solutions() { return mode() ? mode()->getSolutionCalculator() : nullptr; }

}  // namespace quorvel::play
