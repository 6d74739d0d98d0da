#include "quorvel/model/solution/IterativeBoardSolutionTracker.h"

#include "quorvel/model/solution/BoardSolutionContext.h"

namespace quorvel {

bool IterativeBoardSolutionTracker::solutionsCheckpoint(int moves, int drops, Action action) {
    record(moves, drops, action);
    return false;
}

}  // namespace quorvel
