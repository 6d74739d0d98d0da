/*
 * Takes a later loose block off the board by its id and raises the spawner's limit by one to
 * match.
 */
#include "quorvel/model/history/RemoveIterativeBoardBlockState.h"

#include "quorvel/model/Running.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/model/modes/GameMode.h"
#include "quorvel/model/spawn/SpawnBlockManager.h"

namespace quorvel {

void RemoveIterativeBoardBlockState::restore() {
    auto& loose = running::mode()->getSpawnedBlocks();
    Block* block = running::board()->getBlockById(id_);
    // A block that is gone or no longer loose ends it here, before the limit is touched.
    if (!block || !loose.eraseObject(block)) return;
    running::board()->removeBlock(block);
    SpawnBlockManager* spawner = running::mode()->getSpawnBlockManager();
    spawner->setMaxSpawnCount(spawner->getMaxSpawnCount() + 1);
}

}  // namespace quorvel
