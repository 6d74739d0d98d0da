#pragma once

#include "engine/base/RefPtr.h"
#include "quorvel/model/board/block/BlockSetState.h"
#include "quorvel/model/solution/BoardSolutionListener.h"

namespace quorvel {

class BoardSolutionCalculator;
class BoardSolutionContext;

// One search after another on the playing board, each in slices. While it runs it waits for a set that can be moved,
// and begins anew when that set has become another shape.
class BoardSolutionCalculationCycle : public engine::Ref, public BoardSolutionListener {
public:
    explicit BoardSolutionCalculationCycle(BoardSolutionCalculator* calculator);
    ~BoardSolutionCalculationCycle() override;
    void unreferenceCalculator() { calculator_ = nullptr; }  // nobody is told anything from now on
    virtual void resetFields();  // and it lets go of its search, which keeps the board alive

    void setRunning(bool running);  // the calculator hears of the end
    bool isRunning() const { return running_; }
    bool isDone() const { return !running_; }
    void cancel() { cancelled_ = true; }  // it ends before its next step
    bool isCancelled() const { return cancelled_; }

    virtual void update(float dt);  // one slice, while the board waits for the player
    // From the board as it stands; false without a set that can be moved.
    bool initSolutionTraversal(bool upwards = false);
    bool keepUpWithBoard();  // that, unless the search under way still fits the board
    // False when the search is over. One that finds nothing begins anew first, with drops away from the centre.
    bool calculateNextMoves(int steps);
    void terminateSolutionTraversal();  // its solutions stay; a cycle that still runs begins anew
    void debugMakeNextMove();

    bool isTraversing() const { return traversing_; }
    bool isExhausted() const { return exhausted_; }  // the last search has tried everything
    bool hasSetMoved() const;                        // since the search began
    int getGameModeIndex() const { return stage_; }  // the stage in which it began

    BoardSolutionContext* getContext() const { return context_; }  // the last search, or the one under way
    // In place of that one, and to be run by the caller. Null without a set that can be moved.
    BoardSolutionContext* createContext();

    void onSolutionCreated(BoardSolutionSummary* solution) override;

private:
    bool isOutdated() const;

    BoardSolutionCalculator* calculator_;  // it keeps this
    engine::RefPtr<BoardSolutionContext> context_;
    BlockSetState startedFrom_;
    int stage_ = 0;
    bool running_ = false;     // somebody waits for an answer
    bool traversing_ = false;  // and there is a search for it
    bool cancelled_ = false;
    bool exhausted_ = false;
};

}  // namespace quorvel
