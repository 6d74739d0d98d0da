/*
 * Keeps a solution as its last state and follows the links to earlier ones on demand.
 */
#include "quorvel/model/solution/BoardSolutionSummary.h"

namespace quorvel {

const engine::RefVector<BlockSetState>& BoardSolutionSummary::getStates() const {
    if (states_.empty()) {
        for (BlockSetState* state = last_; state; state = state->previous) states_.pushBack(state);
    }
    return states_;
}

const BlockSetState* BoardSolutionSummary::getShape() const {
    const BlockSetState* shape = last_;
    for (const BlockSetState* state = last_; state; state = state->previous) {
        // With states B2, B1, A3, A2 from the back, the result moves from B2 to A3 and stays
        // there.
        if (state->getBlockSet() != shape->getBlockSet()) shape = state;
    }
    return shape;
}

void BoardSolutionSummary::setDebugState(BlockSetState* last) {
    last_ = last;
    states_.clear();
}

}  // namespace quorvel
