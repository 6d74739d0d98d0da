#pragma once

#include "engine/base/Containers.h"
#include "quorvel/model/board/block/BlockSetState.h"

namespace quorvel {

// One way to complete the shape.
class BoardSolutionSummary : public engine::Ref {
public:
    int moves = 0;  // sideways
    int drops = 0;
    int getTotal() const { return moves + drops; }

    const engine::RefVector<BlockSetState>& getStates() const { return states_; }  // from the last back to the first
    void addPrevious(BlockSetState* state);

private:
    engine::RefVector<BlockSetState> states_;
};

}  // namespace quorvel
