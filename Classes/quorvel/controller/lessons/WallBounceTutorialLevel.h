#pragma once

#include "quorvel/controller/lessons/TutorialLevel.h"

namespace quorvel {

// The first lesson of the second chapter: a piece that is pushed on along the wall goes round the corner. After the
// first pick-up it does so by itself, and then it is the player's turn.
class WallBounceTutorialLevel : public TutorialLevel {
public:
    void start() override;
    bool isNoSolutionGameOverDetectionEnabled() override { return false; }

private:
    void showBoard();
    void demonstrate();
    void pointAlong(int steps);
    void watchDemonstration();
    void letPlayerTry();
};

}  // namespace quorvel
