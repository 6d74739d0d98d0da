#pragma once

#include "quorvel/model/board/BoardControl.h"

namespace quorvel {

// Takes moves back, one every few frames.
class BoardAutopilotUndoControl : public CompletionAwareBoardControl {
public:
    explicit BoardAutopilotUndoControl(int moves) : left_(moves) {}
    static BoardAutopilotUndoControl* create(int moves);

    void setBoard(MainGameBoard* board) override;
    void update() override;

private:
    int left_;
    int undone_ = 0;
};

}  // namespace quorvel
