#pragma once

#include "vashtel/model/obstacles/ObstacleType.h"
#include "vashtel/view/screens/Panel.h"

namespace vashtel {

class Obstacle;

// A single card at the foot of the screen, about one obstacle or about the controls.
class ObstacleTutorialLayer : public Panel {
public:
    static ObstacleTutorialLayer* show();  // empty; it rolls in over the scene
    void addObstacleDescription(ObstacleType type);
    void addObstacleDescription(const Obstacle* obstacle);
    void addGeneralDescription();
    virtual bool onBackButton() { return isTouchEnabled(); }

private:
    void addCloseButton();
};

}  // namespace vashtel
