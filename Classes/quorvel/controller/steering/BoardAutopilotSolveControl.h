#pragma once

#include "quorvel/model/board/BoardControl.h"

namespace quorvel {

// Plays a solution: waits for the search to find one, then makes its moves one after another.
class BoardAutopilotSolveControl : public CompletionAwareBoardControl {
public:
    explicit BoardAutopilotSolveControl(int moves) : movesLeft_(moves) {}  // plays at most so many
    static BoardAutopilotSolveControl* create(int moves);
    ~BoardAutopilotSolveControl() override;

    // Before it is set on a board.
    virtual void setRequireBestSolution(bool required) { bestRequired_ = required; }
    virtual void setMoveDelay(int frames) { moveDelay_ = frames; }  // between two moves
    // True when the moves are played or the level is complete; false when there is no solution.
    void setCompletionCallback(std::function<void(bool)> callback) override;

    void setBoard(MainGameBoard* board) override;
    void update() override;
    virtual bool isSolutionFound() const { return solutionFound_; }
    BlockSolver::AdvancedByAction getNextMove() const override;
    Points getNextPlace() const override;

    virtual void onTakingLong(float seconds);  // calls off whatever has been scheduled for it

private:
    void onSolutions(const Solutions& solutions);

    int movesLeft_;
    int moveDelay_ = 0;
    bool bestRequired_ = false;
    bool solutionFound_ = false;
    MoveList replay_;             // from the last one back
    std::vector<Points> places_;  // after each of them
};

}  // namespace quorvel
