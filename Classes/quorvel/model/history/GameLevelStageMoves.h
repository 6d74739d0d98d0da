#pragma once

#include "engine/base/Ref.h"
#include "muvex/model/core/vars/AtomicRef.h"

#include <vector>

namespace quorvel {

class GameLevelStageMovesIterator;

// The moves that the player made in a stage, as the autopilot's codes: 1 left, 2 right, 7 drop down, 8 drop up.
class GameLevelStageMoves : public engine::Ref {
public:
    static GameLevelStageMoves* create(std::vector<int> codes = {});

    int size() const { return static_cast<int>(codes.size()); }
    void pop();  // drops the last one, if any
    GameLevelStageMovesIterator* iterator();

    std::vector<int> codes;
};

// Reads the moves one by one to make them again.
class GameLevelStageMovesIterator : public engine::Ref {
public:
    explicit GameLevelStageMovesIterator(GameLevelStageMoves* moves) : moves_(moves) {}

    int getTotal() const { return moves_->size(); }
    int getIndex() const { return index_; }
    bool hasNext() const { return index_ < getTotal(); }
    int peek() const { return hasNext() ? moves_->codes[static_cast<std::size_t>(index_)] : 0; }  // 0 past the end
    int next();                                                                                   // the same, and on

private:
    muvex::AtomicRef<GameLevelStageMoves*> moves_;
    int index_ = 0;
};

}  // namespace quorvel
