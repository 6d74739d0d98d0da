/*
 * Records each pick-up that fits as a solution and hands over to no other tracker, so one does the
 * whole search.
 */
#include "quorvel/model/solution/IterativeBoardSolutionTracker.h"

#include "engine/base/Log.h"

namespace quorvel {

BoardSolutionTracker* IterativeBoardSolutionTracker::solutionsCheckpoint(int moves, int drops, Action action) {
    record(moves, drops, action);
    return nullptr;
}

void IterativeBoardSolutionTracker::onTooLong() { engine::log("Warning! Dropping tracker state (cant handle it)."); }

}  // namespace quorvel
