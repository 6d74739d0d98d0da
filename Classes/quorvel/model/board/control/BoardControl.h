#pragma once

#include "engine/base/RefPtr.h"

#include <functional>

namespace quorvel {

class BoardSolutionCalculator;
class MainGameBoard;

// Steers the block set on the playing board, frame by frame: the player's hand, or one of the autopilots.
class BoardControl : public engine::Ref {
public:
    virtual void update() = 0;  // one frame
    virtual void setBoard(MainGameBoard* board);
    virtual bool isCurrent() const;  // still the one that steers

protected:
    explicit BoardControl(bool boardInput) : boardInput_(boardInput) {}

    MainGameBoard* board_ = nullptr;

private:
    const bool boardInput_;  // whether the player's touches count meanwhile
};

// One that has an end and tells it, with whether it worked.
class CompletionAwareBoardControl : public BoardControl {
public:
    virtual void setCompletionCallback(std::function<void(bool)> callback);

protected:
    CompletionAwareBoardControl() : BoardControl(false) {}
    void complete(bool success);  // at most once

    std::function<void(bool)> completionCallback_;
};

}  // namespace quorvel
