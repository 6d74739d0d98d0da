#pragma once

#include "quorvel/model/board/block/BlockSetState.h"
#include "quorvel/model/solution/BlockSolver.h"

#include <cstdint>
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

    // From where the set is now, with what it took to bring it there.
    void begin(BoardSolutionBlockSet* set, int moves, int drops, Action action, BoardSolutionTracker* before);
    bool advance();              // tries the moves from one place; false when all is done
    void restoreTrackerState();  // after another tracker: the board bears the marks of this one again
    void end();                  // puts back what the set has picked up

    // --- While the board is being searched ---

    // Where the set has been, and from where it has dropped. True when the mark is new.
    bool markStaticGrid(const engine::Vec2& cell, BlockDirection direction);
    bool markDynamicGrid(const engine::Vec2& cell, BlockDirection direction);
    bool canMarkStaticGrid(const engine::Vec2& cell, BlockDirection direction) const;
    // Whether the set, with the loose blocks next to it on that side, still fits into its shape.
    bool matchesShapeAtDir(BlockDirection direction) const;

protected:
    // The set has picked something up and still fits into its shape; the counts are those of its whole way. True when
    // another tracker has taken over.
    virtual bool solutionsCheckpoint(int moves, int drops, Action action);
    bool goOnWith(BoardSolutionBlockSet* set, int moves, int drops, Action action);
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
    bool tryMove(Action action);
    bool pickedUp(Fit fit, int moves, int drops, Action action);
    bool markShapeTracker();  // false when the board has been like this before
    bool fall(Fit& fit);
    Fit compare();
    ExtendedBlockSetState* getState(int place);

    BoardSolutionTracker* before_ = nullptr;  // the one that led here; null for the first
    Points cells_;                            // of the set's blocks at the first place
    std::vector<int> ids_;
    std::vector<Place> places_;                                  // all that can be reached, in that order
    std::vector<engine::RefPtr<ExtendedBlockSetState>> states_;  // of those on the way to a solution: many share it
    std::vector<Mark> staticMarks_;
    std::vector<Mark> dynamicMarks_;
    int current_ = 0;
    int tried_ = 0;                           // moves from the current place
    std::vector<std::uint64_t> foundBoards_;  // as they were after something had been picked up
};

}  // namespace quorvel
