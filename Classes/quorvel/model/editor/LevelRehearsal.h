#pragma once

#include "engine/base/RefPtr.h"
#include "quorvel/model/board/GameBoard.h"
#include "quorvel/model/levels/BoardGameLevelDefinition.h"
#include "quorvel/model/solution/BoardSolutionContext.h"

namespace quorvel {

// Lays out the stages of a level on a board that nobody sees, and searches them for solutions: for tools and tests that
// try thousands of levels.
class LevelRehearsal {
public:
    explicit LevelRehearsal(BoardGameLevelDefinition* level) : level_(level) {}

    // As the stage is found when the earlier ones are done. False when the piece can't come in. In a blank level the
    // search of the first stage goes on to the last one.
    bool layStage(int index, bool withEarlierBlocks = false);
    GameBoard* getBoard() const { return board_; }
    BlockSet* getPiece() const { return piece_; }

    // For what a finger can do, and not yet begun. The next one of the same stage takes its place.
    BoardSolutionContext* createSearch();

    // Plays a stage whose blocks appear one by one, at places that the engine's generator draws. Returns the moves and
    // drops it took, or −1 when it came to a dead end.
    int playByChance(int stage);

private:
    void lay(const Points& cells, BlockType type, int groupTag);
    BlockSet* createPiece(const BoardStage* stage);
    Block* layByChance();

    engine::RefPtr<BoardGameLevelDefinition> level_;
    int stage_ = 0;
    engine::RefPtr<GameBoard> board_;
    engine::RefPtr<BlockSet> piece_;
    engine::RefPtr<BoardSolutionContext> search_;
};

}  // namespace quorvel
