#pragma once

#include "quorvel/model/history/BoardState.h"

namespace quorvel {

// How many moves and drops the player has made.
class BoardMoveConstraintState : public BoardState {
public:
    void set();
    bool isChanged() const override;
    void restore() override;
    bool compare(const BoardState*) const override { return true; }

private:
    int moves_ = 0;
    int drops_ = 0;
};

}  // namespace quorvel
