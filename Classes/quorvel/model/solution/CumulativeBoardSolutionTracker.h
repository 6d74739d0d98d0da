#pragma once

#include "quorvel/model/solution/BoardSolutionTracker.h"

namespace quorvel {

// For shapes whose parts all lie on the board: only the whole shape is a solution.
class CumulativeBoardSolutionTracker : public BoardSolutionTracker {
public:
    using BoardSolutionTracker::BoardSolutionTracker;
    std::unique_ptr<BoardSolutionTracker> createSubtracker() const override {
        return std::make_unique<CumulativeBoardSolutionTracker>(context_);
    }
};

}  // namespace quorvel
