#pragma once

#include "quorvel/controller/coaching/GameLevelStateMonitor.h"

namespace quorvel {

// Tells the player that the level goes on with another shape.
class MoreThanOneStageGameLevelMonitor : public GameLevelStateMonitor {
public:
    void init(QrvGameLevel* level) override;

private:
    void tellOfNextShape();
};

}  // namespace quorvel
