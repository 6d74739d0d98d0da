#include "quorvel/controller/lessons/LastInitialTutorialLevel.h"

#include "quorvel/Play.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/model/modes/GameMode.h"

namespace quorvel {

void LastInitialTutorialLevel::start() {
    play::mode()->initGameBoard();
    play::board()->setWallBounceEnabled(false);
}

}  // namespace quorvel
