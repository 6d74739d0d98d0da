/*
 * Sets up the board through the mode first and only then switches off wall bounce on it.
 */
#include "quorvel/controller/lessons/LastInitialTutorialLevel.h"

#include "quorvel/model/Running.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/model/modes/GameMode.h"

namespace quorvel {

void LastInitialTutorialLevel::start() {
    running::mode()->initGameBoard();
    running::board()->setWallBounceEnabled(false);
}

}  // namespace quorvel
