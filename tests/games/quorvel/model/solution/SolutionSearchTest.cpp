/*
 * Compares the solver's search with replays of its moves. LevelText or LevelMaker supplies a
 * level, LevelRehearsal lays out its stage and creates the search, and movesOf turns a found
 * solution into a string of moves. Play makes such moves on a fresh rehearsal and tells whether
 * they solve the level, and tryEverything uses it to find the shortest way without the solver. The
 * stage is laid before a search is created or the piece is moved.
 */
#include "engine/base/AutoreleasePool.h"
#include "quorvel/model/editor/LevelMaker.h"
#include "quorvel/model/editor/LevelRehearsal.h"
#include "quorvel/model/editor/LevelText.h"

#include <gtest/gtest.h>

#include <deque>
#include <set>

namespace quorvel {
namespace {

using Action = BlockSolver::AdvancedByAction;

// "RDRRRRU": right, drop, four times right, drop upwards.
std::string movesOf(const BoardSolutionSummary* solution) {
    // States are listed from the last to the first, so the letters are collected backwards and
    // turned round at the end.
    std::string moves;
    for (const auto& state : solution->getStates()) {
        const Action action = static_cast<ExtendedBlockSetState*>(state.get())->action;
        // The action's number picks the letter: 1, 3 and 5 give left, 2, 4 and 6 right, 7 a drop
        // and 8 a drop upwards.
        if (action != Action::None) moves += " LRLRLRDU"[static_cast<int>(action)];
    }
    return {moves.rbegin(), moves.rend()};
}

struct Searched {
    const char* what;
    const char* level;
    const char* shortest;  // empty when there is none
};

// GoogleTest finds this through its argument's namespace and names a failed case with it instead
// of printing the struct's bytes.
void PrintTo(const Searched& searched, std::ostream* out) { *out << searched.what; }

// LeavesTheBoardAsItWas also plays the first entry and relies on its block at 3 6 and its piece of
// two blocks, so a new case belongs further down.
const Searched SEARCHED[] = {
    {"pairs are picked up on the way",
     "level stage -type nobounce_collective -offset 1 -build xx/xx/xx -piece xx "
     "block -at 3 6 -shape xx block -at 7 4 -shape xx",
     "RDRRRRD"},
    {"without corners one block can't get beside another",
     "level stage -type nobounce_collective -offset 0 -build x./xx block -at 7 7 block -at 4 4", ""},
    {"round a corner it can", "level stage -type simple_collective -offset 0 -build x./xx block -at 7 7 block -at 4 4",
     "DLLLLLLD"},
    {"a shape is complete in the middle of a drop, before the set meets the next block",
     "level stage -type blank_collective -offset 0 -build x/x block -at 7 7 "
     "stage -type blank_collective -offset 0 -build x/x block -at 7 3",
     "DD"},
    {"a later set keeps what it has picked up on its way",
     "level stage -type blank_collective -offset 0 -build x/x block -at 7 7 "
     "stage -type blank_collective -offset 0 -build x/x/x block -at 5 6 block -at 3 4",
     "DLLDRRD"},
    {"held blocks are in the way",
     "level stage -type all_collective -offset 0 -build x/x block -at 7 3 "
     "stage -type all_collective -offset 0 -build x/x block -at 7 7",
     "LDLD"},
    {"so are spikes", "level spike -at 7 7 stage -type nobounce_collective -offset 0 -build x/x block -at 7 3", "LDLD"},
    {"a first block that leads nowhere doesn't hide the other one",
     "level -size 9 blank -at 6 3 -shape x/x blank -at 3 4 "
     "stage -type simple_collective -offset 2 -build .x./xxx -piece x/x block -at 6 6 block -at 5 2",
     "DRDDR"},
};

class Searches : public testing::TestWithParam<Searched> {};

TEST_P(Searches, FindTheShortestWay) {
    LevelRehearsal rehearsal(LevelText::read(GetParam().level, "level")[0]);
    ASSERT_TRUE(rehearsal.layStage(0));
    auto* search = rehearsal.createSearch();
    search->setByHand(false);
    search->searchAll();
    const auto solutions = search->getSortedSolutionSummaries();
    EXPECT_EQ(solutions.empty() ? "" : movesOf(solutions[0]), GetParam().shortest);

    auto* limited = rehearsal.createSearch();
    limited->setByHand(false);
    // One move less than the shortest way: RDRRRRD has 7 letters, so 6 are allowed and nothing may
    // be found. For a level without a solution the limit is -1, and the check below passes
    // whatever comes of it.
    limited->setMoveConstraint(static_cast<int>(std::string(GetParam().shortest).size()) - 1);
    limited->searchAll();
    EXPECT_TRUE(solutions.empty() || limited->getSolutions().empty()) << "within fewer moves there is none";
}

INSTANTIATE_TEST_SUITE_P(SolutionSearch, Searches, testing::ValuesIn(SEARCHED));

// Plays a level by moves as above and judges each pick-up as the game does.
class Play {
public:
    enum class Outcome { Open, Lost, Solved };

    // Replays from the start of the level, so the outcome and the final position are ready once
    // the object is built. size_ starts at 0, which makes the first move judge the starting
    // blocks, too.
    Play(BoardGameLevelDefinition* level, const std::string& moves)
        : rehearsal_(level), shape_(level->getBoardStage(0)->points) {
        rehearsal_.layStage(0);
        for (char move : moves) make(move);
    }

    Outcome outcome = Outcome::Open;

    // The same for equal boards.
    std::string describe() const {
        // The set sorts the cells, so the order in which blocks were picked up makes no
        // difference. A piece on 3,4 and 3,5 with direction 0 and two board blocks, of which the
        // first has stopped, gives "0 3,4 3,510".
        std::set<std::pair<int, int>> cells;
        for (const Block* block : set()->getBlocks()) cells.emplace(block->getColumn(), block->getRow());
        std::string text = std::to_string(static_cast<int>(set()->getDirection()));
        for (const auto& [x, y] : cells) text += " " + std::to_string(x) + "," + std::to_string(y);
        for (const auto& block : rehearsal_.getBoard()->getBlocks()) text += block->isStopped() ? '1' : '0';
        return text;
    }

private:
    BlockSet* set() const { return rehearsal_.getPiece(); }

    void make(char move) {
        if (move == 'L') set()->moveLeft(true);
        if (move == 'R') set()->moveRight(true);
        judge();
        if (move != 'D' && move != 'U') return;
        // The piece falls step by step and is judged after each one, so a shape that is complete
        // halfway ends the drop there. A piece that comes to a stop still unsolved has lost.
        const BlockDirection way = move == 'U' ? BlockDirection::UP : BlockDirection::DOWN;
        set()->beginFall();
        while (outcome == Outcome::Open && set()->isFalling() && set()->moveFall(way, true)) judge();
        set()->endFall();
        if (outcome == Outcome::Open && set()->isStopped()) outcome = Outcome::Lost;
    }

    // The verdict can change only when the number of blocks does. A set that doesn't fit into the
    // shape loses at once, and one that fits solves the level when it has as many blocks as the
    // shape.
    void judge() {
        const std::size_t size = set()->getBlocks().size();
        if (size == size_) return;
        size_ = size;
        if (!shape_.fit(set()->getBlocks()))
            outcome = Outcome::Lost;
        else if (static_cast<int>(size) == shape_.getSize())
            outcome = Outcome::Solved;
    }

    LevelRehearsal rehearsal_;
    ShapeMatcher shape_;
    std::size_t size_ = 0;
};

// Breadth first: shorter strings are tried before longer ones, so the first that solves has the
// fewest moves. Returns their number, or 0 when no position is left to go on from.
std::size_t tryEverything(BoardGameLevelDefinition* level, const std::string& kinds) {
    std::deque<std::string> open = {""};
    std::set<std::string> seen;
    while (!open.empty()) {
        const std::string moves = open.front();
        open.pop_front();
        for (char move : kinds) {
            const Play play(level, moves + move);
            if (play.outcome == Play::Outcome::Solved) return moves.size() + 1;
            // Lost positions are dropped, and a position that was reached before isn't followed
            // again: if LR and RL end alike, just the first is kept. Without this, moving to and
            // fro would fill the queue without end.
            if (play.outcome == Play::Outcome::Open && seen.insert(play.describe()).second)
                open.push_back(moves + move);
            // Each try builds a whole rehearsal, and what it autoreleased would otherwise pile up
            // over the many tries.
            engine::AutoreleasePool::drain();
        }
    }
    return 0;
}

TEST(SolutionSearch, FindsWhatTryingEverythingFinds) {
    LevelMaker::Wishes wishes;
    wishes.count = 6;
    wishes.boardSize = 10;
    wishes.length = {4, 6};
    wishes.blanks = 3;
    wishes.traps = true;
    engine::RefVector<BoardGameLevelDefinition> levels;
    LevelMaker::make(wishes, levels);
    for (const auto& level : levels) {
        for (const bool upwards : {false, true}) {
            LevelRehearsal rehearsal(level);
            ASSERT_TRUE(rehearsal.layStage(0));
            auto* search = rehearsal.createSearch();
            search->setByHand(false);
            search->setUpwards(upwards);
            search->searchAll();
            const auto solutions = search->getSortedSolutionSummaries();
            ASSERT_FALSE(solutions.empty());
            EXPECT_EQ(solutions[0]->getTotal(), tryEverything(level, upwards ? "LRDU" : "LRD"))
                << LevelText::write(level);
            for (const auto* solution : solutions) {
                EXPECT_EQ(Play(level, movesOf(solution)).outcome, Play::Outcome::Solved) << movesOf(solution) << "\n"
                                                                                         << LevelText::write(level);
            }
        }
    }
}

TEST(SolutionSearch, KnowsWhereEachMoveLeadsAlsoWhenAnotherSetComesNext) {
    LevelRehearsal rehearsal(
        LevelText::read("level stage -type blank_collective -offset 0 -build x/x block -at 7 7 "
                        "stage -type blank_collective -offset 0 -build x/x/x block -at 5 6 block -at 3 4",
                        "level")[0]);
    ASSERT_TRUE(rehearsal.layStage(0));
    auto* search = rehearsal.createSearch();
    search->searchAll();
    const BoardSolutionSummary* solution = search->getSortedSolutionSummaries()[0];
    std::string sizes;  // of the set, after each move
    for (const auto& state : solution->getStates()) {
        if (static_cast<ExtendedBlockSetState*>(state.get())->action != Action::None)
            sizes.insert(0, std::to_string(state->getPositions().size()));
    }
    // The moves are D L L D R R D. The first drop completes the shape of 2, then the next set sets
    // out with 1 block, has 2 after its first drop and 3 after the last.
    EXPECT_EQ(sizes, "2112223");
    EXPECT_EQ(solution->getShape()->getPositions().size(), 2u) << "the first shape comes first";
}

TEST(SolutionSearch, LeavesTheBoardAsItWas) {
    const auto levels = LevelText::read(SEARCHED[0].level, "level");
    LevelRehearsal rehearsal(levels[0]);
    ASSERT_TRUE(rehearsal.layStage(0));
    const GameBoard* board = rehearsal.getBoard();
    const engine::Vec2 place = rehearsal.getPiece()->getPivot();
    rehearsal.createSearch()->search(20);  // in the middle of it
    EXPECT_TRUE(board->isPlaying());
    EXPECT_NE(board->getBlockAt(3, 6), nullptr);
    EXPECT_EQ(rehearsal.getPiece()->getPivot(), place);
    EXPECT_EQ(rehearsal.getPiece()->getBlocks().size(), 2u);

    // A search that was broken off mustn't change what a later one finds.
    auto* again = rehearsal.createSearch();
    again->searchAll();
    EXPECT_EQ(movesOf(again->getSortedSolutionSummaries()[0]), SEARCHED[0].shortest);
}

}  // namespace
}  // namespace quorvel
