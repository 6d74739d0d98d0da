/*
 * When the current set is complete and another follows, the search goes on with that one, or gets
 * null if it can't come in; otherwise the base class decides.
 */
#include "quorvel/model/solution/BlankCumulativeBoardSolutionTracker.h"

#include "quorvel/model/solution/BoardSolutionContext.h"

namespace quorvel {

BoardSolutionTracker* BlankCumulativeBoardSolutionTracker::solutionsCheckpoint(int moves, int drops, Action action) {
    BoardSolutionBlockSet* next = set_->isComplete() ? context_->getBlockSetAfter(set_) : nullptr;
    if (next) return next->comeIn() ? goOnWith(next, moves, drops, action) : nullptr;
    return CumulativeBoardSolutionTracker::solutionsCheckpoint(moves, drops, action);
}

}  // namespace quorvel
