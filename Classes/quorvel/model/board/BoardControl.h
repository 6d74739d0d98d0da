#pragma once

#include "engine/base/RefPtr.h"
#include "quorvel/model/board/BoardTypes.h"
#include "quorvel/model/solution/BlockSolver.h"
#include "quorvel/model/solution/BoardSolutionCalculator.h"

#include <functional>
#include <vector>

namespace quorvel {

class MainGameBoard;

// Steers the block set on the playing board, frame by frame: the player's hand, or one of the autopilots.
class BoardControl : public engine::Ref {
public:
    ~BoardControl() override;

    virtual void update() = 0;  // one frame
    virtual void setBoard(MainGameBoard* board);
    virtual bool isCurrent() const;  // still the one that steers
    virtual BlockSolver::AdvancedByAction getNextMove() const {
        return BlockSolver::AdvancedByAction::None;
    }                                                   // if known
    virtual Points getNextPlace() const { return {}; }  // the cells of the set after that move

protected:
    using Precision = BoardSolutionCalculator::SolutionPrecision;
    using Policy = BoardSolutionCalculator::RegistrationPolicy;
    using Solutions = std::vector<BoardSolutionSummary*>;
    using SolutionCallback = BoardSolutionCalculator::SolutionCallback;
    using MoveList = std::vector<BlockSolver::AdvancedByAction>;  // the next one last

    explicit BoardControl(bool boardInput);  // whether the player's touches count meanwhile

    bool tick();  // counts the board's fall countdown; true when it is time to act
    // While the board is busy with a drop, or not ready, an autopilot only lets the drop go on. Then this is true.
    bool goOnFalling();
    static MoveList getMoves(const BoardSolutionSummary* solution);

    // Period in seconds between searches; 0: only one.
    void askForSolutions(Precision precision, Policy policy, bool deferWhileRunning, float period,
                         const SolutionCallback& callback);
    void stopMonitoring();

    MainGameBoard* board_ = nullptr;  // it keeps this

private:
    const bool boardInput_;
    engine::RefPtr<BoardSolutionCalculator> calculator_;  // the one that was asked: the mode may have another by now
};

// One that has an end and tells it, with whether it worked.
class CompletionAwareBoardControl : public BoardControl {
public:
    virtual void setCompletionCallback(std::function<void(bool)> callback);

protected:
    CompletionAwareBoardControl() : BoardControl(false) {}
    void complete(bool success);  // at most once

private:
    std::function<void(bool)> completionCallback_;
};

}  // namespace quorvel
