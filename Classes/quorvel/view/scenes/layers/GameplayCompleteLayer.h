#pragma once

#include "engine/scene/Layer.h"

#include <vector>

namespace quorvel {

// Shown after a level: its shape and the stars that the player has earned, which are stored here.
class GameplayCompleteLayer : public engine::Layer {
public:
    GameplayCompleteLayer(int moves, std::vector<int> solutionMoveCounts, int solutionCount);
    bool init() override;

    virtual bool onBackButton();
    virtual engine::Node* getBlockShapeNode();    // null when there is none
    void fadeOutAndCall(engine::Action* action);  // then it leaves; the action may be null
};

}  // namespace quorvel
