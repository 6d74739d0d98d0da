#pragma once

#include "engine/base/Containers.h"
#include "engine/scene/Label.h"

class b2Body;

namespace vashtel {

class Planet;
class PlanetPassage;
class TouchMoveListener;

// The first run, step by step: three circles round the first planet, the hop to the second, then the rest of the way.
class TutorialManager : public engine::Ref {
public:
    static void start();  // before the run's restart; it lives until the level is won
    ~TutorialManager() override;

    void reset();  // forgets the passages that it holds back

private:
    TutorialManager();
    void init();
    void handleRestart();
    void handleAddedPassage(PlanetPassage* passage);
    void handleRemovedPlanet(Planet* planet);

    void praise(const std::string& text, float from, float until);  // seconds from now
    void update(float dt);
    void countCircles();
    static bool getCurrentSide();
    void updateCircleCountLabel();
    void handleEnterPlanet(Planet* planet);
    void revealTheRest();
    static void makePassageVisible(PlanetPassage* passage);
    void complete();
    void setPaused(bool paused);

    engine::RefPtr<TouchMoveListener> touchMoveListener_;
    engine::RefPtr<engine::Label> circleLabel_;  // null once the circles are done
    engine::RefPtr<engine::Label> lastPraise_;
    engine::RefVector<PlanetPassage> heldPassages_;  // hidden
    b2Body* borderBody_ = nullptr;                   // keeps the ship on its planet
    int sideChanges_ = 0;                            // two make a circle
    float untilTheRest_ = 0;                         // seconds of play; 0 until the second planet is reached
    bool shipOnRight_ = false;
    bool begun_ = false;     // its run has started
    bool finished_ = false;  // nothing is held back any more
};

}  // namespace vashtel
