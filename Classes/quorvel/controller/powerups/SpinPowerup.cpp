/*
 * Turns the stopped board two rounds, sheds blocks at the turning point, and turns it back before
 * it deactivates itself.
 */
#include "quorvel/controller/powerups/SpinPowerup.h"

#include "engine/base/RefPtr.h"
#include "muvex/utils/render/ActionUtils.h"
#include "quorvel/model/Running.h"
#include "quorvel/model/board/MainGameBoard.h"

#include <algorithm>

namespace quorvel {

// 50 blocks lose 8 and 300 lose 20; with only 2 on the board, both go.
int SpinPowerup::getLoss(int blocks) { return std::min({blocks / 10 + 3, blocks, 20}); }

void SpinPowerup::begin() {
    PausingPowerup::begin();
    MainGameBoard* board = running::board();
    const engine::RefPtr<SpinPowerup> alive(this);
    muvex::actionhelper::newaction()
        ->sequence()
        ->rotateby(0.5f, 720)
        ->easeexpin()
        ->func([board] { board->clearFurthestBlocks(getLoss(board->getBlocksNum())); })
        ->rotateby(1, -720)
        ->easeexpout()
        ->func([alive] { alive->deactivate(); })
        ->end()
        ->run(board);
}

}  // namespace quorvel
