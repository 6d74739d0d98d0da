#pragma once

#include "quorvel/controller/lessons/TutorialLevel.h"

namespace quorvel {

// The second lesson: there is a shape to build. It is shown first, and then the hand leads from block to block.
class SimpleDropsTutorialLevel : public TutorialLevel {
public:
    void start() override;
    bool showPanelsWhenLevelLoaded() override { return false; }

private:
    void showObjective();
    void showBoard();
    muvex::Action* pointAtShape();
    void beginPlay();
    void leadOn();
};

}  // namespace quorvel
