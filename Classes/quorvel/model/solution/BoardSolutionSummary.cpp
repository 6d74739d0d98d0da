#include "quorvel/model/solution/BoardSolutionSummary.h"

namespace quorvel {

void BoardSolutionSummary::addPrevious(BlockSetState* state) {
    if (!states_.empty()) states_.back()->previous = state;
    states_.pushBack(state);
}

}  // namespace quorvel
