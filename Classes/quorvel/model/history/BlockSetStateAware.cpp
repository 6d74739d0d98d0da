/*
 * Rebuilds the records from scratch: first one of the player's set as a whole, then one of each
 * block in it; without a set the list stays empty.
 */
#include "quorvel/model/history/BlockSetStateAware.h"

#include "quorvel/model/Running.h"
#include "quorvel/model/history/BoardBlockSetState.h"
#include "quorvel/model/history/BoardBlockState.h"

namespace quorvel {

void BlockSetStateAware::init() {
    clear();
    BlockSet* set = running::blockSet();
    if (!set) return;
    records_.pushBack(BoardState::record<BoardBlockSetState>(set));
    for (Block* block : set->getBlocks()) records_.pushBack(BoardState::record<BoardBlockState>(block));
}

}  // namespace quorvel
