#pragma once

#include "quorvel/model/board/block/BlockSetState.h"
#include "quorvel/model/solution/BlockSolver.h"
#include "quorvel/model/solution/TrackedShape.h"

#include <memory>

namespace quorvel {

class BoardSolutionBlockSet;
class BoardSolutionContext;
class BoardSolutionSummary;

// Finds out where one block set can go: tries every row of side moves and drops, shorter ones first, until the set
// picks something up. From there the context goes on with another tracker, and comes back when that one is done.
class BoardSolutionTracker {
public:
    using Action = BlockSolver::AdvancedByAction;

    explicit BoardSolutionTracker(BoardSolutionContext* context);
    virtual ~BoardSolutionTracker() = default;
    virtual std::unique_ptr<BoardSolutionTracker> createSubtracker() const = 0;  // of the same kind

    BoardSolutionTracker* getParentTracker() const { return parent_; }  // the one that led here; null for the first
    void setParentTracker(BoardSolutionTracker* parent) { parent_ = parent; }

    // From where the set is now, with what it took to bring it there.
    void init(BoardSolutionBlockSet* set, int moves, int drops, Action action);
    // Tries the moves from one place. Returns who goes on: itself, one that it hands over to, or, once it is done, its
    // parent.
    BoardSolutionTracker* advance();
    bool isDone() const { return done_; }
    void end();  // the set is where it began, and what it has picked up lies on the board again
    virtual void findSolutions(std::vector<BoardSolutionSummary*>&) {}  // they go to the context as they are found

    // The board bears the marks of one tracker at a time.
    void storeTrackerState();
    void restoreTrackerState();
    void restoreDynamicBlockState();  // puts back what the set has picked up

    // --- The places that the set reaches, numbered in that order ---

    int createFirstBlockSetState(int moves, int drops, Action action);  // forgets all others
    // The set as it stands, so many moves and drops after an earlier place.
    void queueState(int previous, int moves, int drops, Action action);
    int dequeueState() { return dequeued_++; }
    void setCurrentState(int place);  // the one whose moves are tried

    // --- While the board is being searched ---

    // Where the set has been, and from where it has dropped. True when the mark is new.
    bool markStaticGrid(const engine::Vec2& cell, BlockDirection direction);
    bool markDynamicGrid(const engine::Vec2& cell, BlockDirection direction);
    bool canMarkStaticGrid(const engine::Vec2& cell, BlockDirection direction) const;
    // Whether the set, with the loose blocks next to it on that side, still fits into its shape.
    bool matchesShapeAtDir(BlockDirection direction) const;

protected:
    // The set has picked something up and still fits into its shape; the counts are those of its whole way. Returns the
    // tracker that takes over, if any.
    virtual BoardSolutionTracker* solutionsCheckpoint(int moves, int drops, Action action);
    virtual void onTooLong() {}  // a way of so many moves is given up
    BoardSolutionTracker* goOnWith(BoardSolutionBlockSet* set, int moves, int drops, Action action);
    void record(int moves, int drops, Action action);  // a solution ends here

    BoardSolutionContext* const context_;
    BoardSolutionBlockSet* set_ = nullptr;

private:
    struct Mark {
        int x;
        int y;
        BlockDirection direction;
    };

    // Somewhere that the set can be. Its blocks don't change before it picks something up, so they needn't be kept.
    struct Place {
        BlockSetParameters set;
        int previous = 0;
        int moves = 0;
        int drops = 0;
        Action action = Action::None;
    };
    enum class Fit { Wrong, InPart, Complete };

    void goTo(const Place& place);

    bool mayDrop();
    BoardSolutionTracker* tryMove(Action action);
    BoardSolutionTracker* pickedUp(Fit fit, int moves, int drops, Action action);
    bool markShapeTracker();  // false when the board has been like this before
    bool fall(Action drop, Fit& fit);
    Fit compare();
    ExtendedBlockSetState* getState(int place);
    ExtendedBlockSetState* createLastState(int moves, int drops, Action action);  // the set as it has become its shape

    BoardSolutionTracker* parent_ = nullptr;
    Points cells_;  // of the set's blocks at the first place
    std::vector<int> ids_;
    std::vector<Place> places_;                                  // all that can be reached, in that order
    std::vector<engine::RefPtr<ExtendedBlockSetState>> states_;  // of those on the way to a solution: many share it
    std::vector<Mark> staticMarks_;
    std::vector<Mark> dynamicMarks_;
    int current_ = 0;
    int dequeued_ = 0;  // the places from here on are waiting
    bool done_ = false;
    int tried_ = 0;                     // moves from the current place
    std::vector<TrackedShape> shapes_;  // as they were after something had been picked up
};

}  // namespace quorvel
