#pragma once

#include "muvex/model/actions/Action.h"

namespace quorvel {

class BoardMoveAroundControl;

// Shows sideways moves with the falling set, and ends when somebody else steers it.
class MoveBlocksAroundAction : public muvex::Action {
public:
    MoveBlocksAroundAction();
    ~MoveBlocksAroundAction() override;

    virtual void addH(int steps);  // to the right; below 0 to the left
    void start() override;
    void end() override;

private:
    muvex::AtomicRef<BoardMoveAroundControl*> control_;
};

}  // namespace quorvel
