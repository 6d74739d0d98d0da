#pragma once

#include "engine/base/Ref.h"

#include <functional>
#include <vector>

namespace quorvel {

class BoardSolutionSummary;

// Answers in how many ways the current set can still complete its shape, a little with every frame.
class BoardSolutionCalculator : public engine::Ref {
public:
    enum class SolutionPrecision : int {
        First = 0,
        FirstWithinMoveLimit = 1,
        Best = 2,
        All = 3,
    };
    enum class RegistrationPolicy : int {
        Once = 0,
        OnRequest = 1,
        Repeating = 2,
    };
    using SolutionCallback = std::function<void(std::vector<BoardSolutionSummary*>&)>;

    // The owner is only a key. With `deferWhileRunning` the answer comes from the next search, not from this one.
    virtual void registerSolutionMonitor(SolutionPrecision precision, engine::Ref* owner,
                                         const SolutionCallback& callback, RegistrationPolicy policy,
                                         bool deferWhileRunning);
    virtual void unregisterSolutionMonitor(engine::Ref* owner);
    virtual void monitor(engine::Ref* owner, float period);  // asks for an answer; seconds between searches, 0: once
};

}  // namespace quorvel
