#pragma once

#include "quorvel/model/history/StateChangeAware.h"

namespace quorvel {

// Watches the blocks that lie loose on the board.
class BoardDynamicBlocksStateAware : public StateChangeAware {
public:
    void init() override;
    virtual void addBlockStateChange(int id);  // records that block, if the board has it
};

}  // namespace quorvel
