#pragma once

#include "quorvel/model/solution/BoardSolutionTracker.h"

namespace quorvel {

// For shapes that grow block by block: the next block at a right place is a solution.
class IterativeBoardSolutionTracker : public BoardSolutionTracker {
public:
    using BoardSolutionTracker::BoardSolutionTracker;
    std::unique_ptr<BoardSolutionTracker> createSubtracker() const override {
        return std::make_unique<IterativeBoardSolutionTracker>(context_);
    }

protected:
    BoardSolutionTracker* solutionsCheckpoint(int moves, int drops, Action action) override;
    void onTooLong() override;
};

}  // namespace quorvel
