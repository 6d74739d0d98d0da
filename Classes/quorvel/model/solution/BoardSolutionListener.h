#pragma once

namespace quorvel {

class BoardSolutionSummary;

// Hears of each solution as a search finds it.
class BoardSolutionListener {
public:
    virtual void onSolutionCreated(BoardSolutionSummary* solution) = 0;

protected:
    ~BoardSolutionListener() = default;
};

}  // namespace quorvel
