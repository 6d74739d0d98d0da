/*
 * Records the list of loose blocks first and then each block by itself, looked up by its id.
 */
#include "quorvel/model/history/BoardDynamicBlocksStateAware.h"

#include "quorvel/model/Running.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/model/history/BoardBlockState.h"
#include "quorvel/model/history/BoardDynamicBlocksState.h"
#include "quorvel/model/modes/GameMode.h"

namespace quorvel {

void BoardDynamicBlocksStateAware::init() {
    clear();
    const auto& loose = running::mode()->getSpawnedBlocks();
    records_.pushBack(BoardState::record<BoardDynamicBlocksState>(loose));
    // The call is virtual, so an override also decides what is recorded here for each block.
    for (const auto& block : loose) addBlockStateChange(block->getId());
}

void BoardDynamicBlocksStateAware::addBlockStateChange(int id) {
    if (Block* block = running::board()->getBlockById(id))
        records_.pushBack(BoardState::record<BoardBlockState>(block));
}

}  // namespace quorvel
