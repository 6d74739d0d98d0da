#pragma once

#include "engine/base/Containers.h"
#include "quorvel/model/board/block/BlockSetState.h"

namespace quorvel {

// One way to complete the shape. Solutions that begin alike share their first states.
class BoardSolutionSummary : public engine::Ref {
public:
    int moves = 0;  // sideways
    int drops = 0;
    int getTotal() const { return moves + drops; }

    const engine::RefVector<BlockSetState>& getStates() const;  // from the last back to the first
    // The first set as it has become its shape. Others may follow it. Null without states.
    const BlockSetState* getShape() const;
    void setDebugState(BlockSetState* last);  // with all that led to it

private:
    engine::RefPtr<BlockSetState> last_;
    mutable engine::RefVector<BlockSetState> states_;  // only once somebody wants to see them
};

}  // namespace quorvel
