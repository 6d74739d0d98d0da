#pragma once

#include "quorvel/model/solution/BoardSolutionBlockSet.h"
#include "quorvel/model/solution/BoardSolutionListener.h"
#include "quorvel/model/solution/BoardSolutionSummary.h"
#include "quorvel/model/solution/BoardSolutionTracker.h"

#include <climits>
#include <memory>
#include <unordered_map>

namespace quorvel {

// One search for the ways to complete a shape, from the board as it stands. It moves copies of the set and of all loose
// blocks in the second layer of the board's grid: the game can go on between two slices of the search, but a board has
// room for one search at a time.
class BoardSolutionContext : public engine::Ref {
public:
    enum class Goal {
        OneBlock,   // the next block at a right place: the shape grows by one block at a time
        Shape,      // the whole shape
        AllShapes,  // and then those of the sets that follow
    };

    BoardSolutionContext(GameBoard* board, Goal goal);
    ~BoardSolutionContext() override;
    void initSolutionBlockSet(const BlockSet* set, const Points& target);  // copies it; the current one first
    void init();       // after that: copies the loose blocks, and is ready for the first step
    void terminate();  // takes all copies off the board, for good

    void setMoveConstraint(int moves) { limit_ = moves; }  // moves and drops together; 0: any number
    int getMoveConstraint() const { return limit_; }
    void addSolutionListener(BoardSolutionListener* listener) { listeners_.push_back(listener); }  // not kept alive

    // Only what a finger can do: beside a wall a swipe takes the set round the corner, and doesn't drop it.
    void setByHand(bool byHand) { byHand_ = byHand; }
    bool isByHand() const { return byHand_; }
    // With drops away from the centre, too. Where there are holes they lead to places that nothing else does.
    void setUpwards(bool upwards) { upwards_ = upwards; }
    bool isUpwards() const { return upwards_; }

    bool advance(bool show);  // one step; false when there was none left
    // False when everything has been tried. Ends early when there are so many solutions.
    bool search(int steps, std::size_t solutions = SIZE_MAX);
    void searchAll() { search(INT_MAX); }
    void debugMakeNextMove() {}

    // For watching the search: the real blocks go where their copies are, until they are put back or the search is
    // gone.
    void showOnBoard();
    void putBackOnBoard();

    // They stay valid after the search.
    const engine::RefVector<BoardSolutionSummary>& getSolutions() const { return solutions_; }
    std::vector<BoardSolutionSummary*> getSortedSolutionSummaries() const;  // the shortest first
    int getMistakes() const { return mistakes_; }                           // wrong pick-ups that were met
    long getSteps() const { return steps_; }

    // --- For the trackers ---
    GameBoard* getBoard() const { return board_; }
    const engine::RefVector<BoardSolutionBlock>& getLooseBlocks() const { return looseBlocks_; }
    const engine::RefVector<BoardSolutionBlockSet>& getBlockSets() const { return sets_; }
    BoardSolutionBlockSet* getBlockSetAfter(const BoardSolutionBlockSet* set) const;  // null after the last one

    bool isWithinLimit(int moves) const { return limit_ <= 0 || moves <= limit_; }
    BoardSolutionTracker* getCurrentTracker() const { return current_; }  // null when all is done
    void setCurrentTracker(BoardSolutionTracker* tracker);                // null ends the search
    void registerTracker(std::unique_ptr<BoardSolutionTracker> tracker) { trackers_.push_back(std::move(tracker)); }
    // One that goes on from where the current one has brought the set. Null when nothing can come of it.
    BoardSolutionTracker* beginTracker(BoardSolutionBlockSet* set, int moves, int drops,
                                       BlockSolver::AdvancedByAction action);
    void addSolution(BoardSolutionSummary* summary);
    void addMistake() { ++mistakes_; }

private:
    // What was known when a tracker began.
    struct Level {
        TrackedShape shape;
        int moves = 0;
        std::size_t solutions = 0;
    };
    std::unique_ptr<BoardSolutionTracker> createTracker();
    void noteEndOfTracker();

    const engine::RefPtr<GameBoard> board_;
    const Goal goal_;
    int limit_ = 0;
    bool byHand_ = false;
    bool upwards_ = false;
    engine::RefVector<BoardSolutionBlock> looseBlocks_;
    engine::RefVector<BoardSolutionBlockSet> sets_;
    // By depth. Those that are done begin again for the next branch, with the memory that they have.
    std::vector<std::unique_ptr<BoardSolutionTracker>> trackers_;
    std::vector<Level> levels_;  // of those at work
    BoardSolutionTracker* current_ = nullptr;
    bool onBoard_ = false;
    std::unordered_map<std::uint64_t, int> deadEnds_;  // boards without a solution, by the moves that led there
    engine::RefVector<BoardSolutionSummary> solutions_;
    std::vector<BoardSolutionListener*> listeners_;
    std::vector<std::pair<engine::RefPtr<Block>, engine::Vec2>> shown_;  // real blocks, and where they belong
    int mistakes_ = 0;
    long steps_ = 0;
};

}  // namespace quorvel
