/*
 * Has the running mode set up its board first, then turns wall bouncing off on the board in play.
 */
#include "quorvel/model/levels/tutorials/LastInitialTutorialLevel.h"

#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/model/modes/GameMode.h"
#include "quorvel/model/state/Play.h"

namespace quorvel {

void LastInitialTutorialLevel::start() {
    play::mode()->initGameBoard();
    play::board()->setWallBounceEnabled(false);
}

}  // namespace quorvel
