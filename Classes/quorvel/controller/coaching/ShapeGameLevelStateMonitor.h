#pragma once

#include "engine/base/Containers.h"
#include "quorvel/controller/coaching/GameLevelStateMonitor.h"

namespace quorvel {

class BlockSetState;
class BoardSolutionCalculator;
class BoardSolutionSummary;
class ExtendedBlockSetState;
class SimpleGridJoinable;

// Shows ghosts of the shape that the piece grows into when the player hasn't done anything for long.
class ShapeGameLevelStateMonitor : public GameLevelStateMonitor {
public:
    ShapeGameLevelStateMonitor();
    ~ShapeGameLevelStateMonitor() override;
    void init(QrvGameLevel* level) override;
    // Over the piece, with the next cell that joins it.
    virtual void showShapeCompletionHint(const BoardSolutionSummary* solution);
    void setPulsating(bool pulsating);  // false hides the ghosts

private:
    void update(float dt);
    void askForSolution();
    void addGhosts(const ExtendedBlockSetState* shape);

    bool ghostsShown_ = false;
    float time_ = 0;  // seconds since the last look
    int quietTicks_ = 0;
    engine::RefPtr<BlockSetState> lastState_;
    engine::RefPtr<BoardSolutionCalculator> calculator_;  // while it owes an answer
    engine::RefVector<SimpleGridJoinable> ghosts_;
};

}  // namespace quorvel
