#include "quorvel/model/history/RemoveIterativeBoardBlockState.h"

#include "quorvel/Play.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/model/modes/GameMode.h"
#include "quorvel/model/spawn/SpawnBlockManager.h"

namespace quorvel {

void RemoveIterativeBoardBlockState::restore() {
    auto& loose = play::mode()->getSpawnedBlocks();
    Block* block = play::board()->getBlockById(id_);
    if (!block || !loose.eraseObject(block)) return;
    play::board()->removeBlock(block);
    SpawnBlockManager* spawner = play::mode()->getSpawnBlockManager();
    spawner->setMaxSpawnCount(spawner->getMaxSpawnCount() + 1);
}

}  // namespace quorvel
