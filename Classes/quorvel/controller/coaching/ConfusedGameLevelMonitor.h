#pragma once

#include "quorvel/controller/coaching/GameLevelStateMonitor.h"

namespace quorvel {

// Offers to show the way when the player hasn't picked up anything for long. Who has lost twice in a row is shown it
// without being asked.
class ConfusedGameLevelMonitor : public GameLevelStateMonitor {
public:
    void init(QrvGameLevel* level) override;
    bool showConfusionHint();  // false when the question may not appear now
    void showSolutionHint();

private:
    void countSecond();

    int seconds_ = 0;     // since the last pick-up
    bool asked_ = false;  // once for each level
};

}  // namespace quorvel
