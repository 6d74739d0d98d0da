#pragma once

#include "engine/base/Ref.h"
#include "engine/base/RefPtr.h"

namespace vashtel {

class Crown;
class Planet;

// Turns a flight into progress: points for each planet, hints for a beginner, new obstacles at certain levels, and the
// crown that waits where the best attempt ended.
class ProgressManager : public engine::Ref {
public:
    static ProgressManager* create();
    ~ProgressManager() override;

    void reset(bool hadEnded);
    Planet* getCurrentPlanet() const { return currentPlanet_; }  // may be null
    int getCurrentSequence() const;
    void addScore(int points);
    Crown* getCrown() const { return crown_; }

    // Each shows its hint, unless the player has learnt it.
    bool setTutorialHoldDownShown();
    bool setTutorialTimeItRightShown();
    bool setTutorialCollectClocks();
    bool setTutorialDoubleTouch();

private:
    ProgressManager();
    void init();
    bool showHint(int key, const char* text, const char* image);
    void stepHints(int sequence);
    void closeHints();
    void unlockObstacle();
    void reachPlanet(int sequence);
    void awardPoints(Planet* left);
    void placeCrown(Planet* planet);
    void dropCrown();
    void winLevel();

    Planet* currentPlanet_ = nullptr;
    engine::RefPtr<Crown> crown_;
    int crownSequence_ = 0;  // 0: no crown
    int lastObstacleTutorial_ = -1;
    int pendingTutorialKey_ = -1;  // of the hint on the screen
    bool tutorialPhase_ = false;   // from the start of a run to its end
};

}  // namespace vashtel
