#pragma once

#include "quorvel/model/board/BoardControl.h"

#include <deque>

namespace quorvel {

// Shows sideways moves to the player: a tutorial, a hint.
class BoardMoveAroundControl : public BoardControl {
public:
    BoardMoveAroundControl() : BoardControl(false) {}
    static BoardMoveAroundControl* create();

    virtual void addH(int steps) { steps_.push_back(steps); }                     // to the right; below 0 to the left
    virtual int getMoveCount() const { return static_cast<int>(steps_.size()); }  // entries still to play
    virtual void setMoveDelay(int frames) { moveDelay_ = frames; }
    void update() override;

private:
    std::deque<int> steps_;
    int moveDelay_ = 4;
};

}  // namespace quorvel
