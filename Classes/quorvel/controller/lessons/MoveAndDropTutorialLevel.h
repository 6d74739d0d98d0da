#pragma once

#include "quorvel/controller/lessons/TutorialLevel.h"

namespace quorvel {

// The very first lesson: drag the piece sideways, then drop it. The hand shows both, and blocks appear where the player
// is led to.
class MoveAndDropTutorialLevel : public TutorialLevel {
public:
    void start() override;
    void stop() override;
    engine::Sprite* placePulsatingBlock(const engine::Vec2& cell) override;
    void clearPulsatingBlocks() override;
    void getExcludedBackgroundColors(std::set<BackgroundColor>& colors) override;
    bool showPanelsWhenLevelLoaded() override { return false; }
    bool isNoSolutionGameOverDetectionEnabled() override { return false; }
    bool isCallForActionEnabled() override { return false; }

    void placeArrowNode(const engine::Vec2& cell);  // above it

private:
    muvex::Action* leadToTarget(int tag);
    void showBoard();
    void begin();
    void chooseTarget();
    void addBlockBeside();
    void leadIntoBlock();
    void stepIntoBlockBeside();
    void addBlockBelow();
    void removeArrow();
    void finishLesson();

    engine::Vec2 target_;  // the cell where the piece should go
    engine::RefPtr<engine::Sprite> arrow_;
    bool arrowFollowsTargets_ = true;
};

}  // namespace quorvel
