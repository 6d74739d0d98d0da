#include "quorvel/model/solution/BoardSolutionSummary.h"

namespace quorvel {

const engine::RefVector<BlockSetState>& BoardSolutionSummary::getStates() const {
    if (states_.empty()) {
        for (BlockSetState* state = last_; state; state = state->previous) states_.pushBack(state);
    }
    return states_;
}

void BoardSolutionSummary::setDebugState(BlockSetState* last) {
    last_ = last;
    states_.clear();
}

}  // namespace quorvel
