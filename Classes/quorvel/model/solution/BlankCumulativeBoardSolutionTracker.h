#pragma once

#include "quorvel/model/solution/CumulativeBoardSolutionTracker.h"

namespace quorvel {

// For blank blocks, which any set may take: a solution completes the shapes of all sets that are still to come.
class BlankCumulativeBoardSolutionTracker : public CumulativeBoardSolutionTracker {
public:
    using CumulativeBoardSolutionTracker::CumulativeBoardSolutionTracker;
    std::unique_ptr<BoardSolutionTracker> createSubtracker() const override {
        return std::make_unique<BlankCumulativeBoardSolutionTracker>(context_);
    }

protected:
    BoardSolutionTracker* solutionsCheckpoint(int moves, int drops, Action action) override;
};

}  // namespace quorvel
