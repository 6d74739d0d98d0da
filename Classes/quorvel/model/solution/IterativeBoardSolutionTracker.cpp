#include "quorvel/model/solution/IterativeBoardSolutionTracker.h"

#include "quorvel/model/solution/BoardSolutionContext.h"

namespace quorvel {

BoardSolutionTracker* IterativeBoardSolutionTracker::solutionsCheckpoint(int moves, int drops, Action action) {
    record(moves, drops, action);
    return nullptr;
}

}  // namespace quorvel
