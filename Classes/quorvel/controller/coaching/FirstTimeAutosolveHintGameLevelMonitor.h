#pragma once

#include "quorvel/controller/coaching/GameLevelStateMonitor.h"

namespace quorvel {

// Gives hints to a player who has just lost a level for the first time.
class FirstTimeAutosolveHintGameLevelMonitor : public GameLevelStateMonitor {
public:
    void init(QrvGameLevel* level) override;
    bool showHint();  // introduces hints with a free one; false when that may not appear now

private:
    void useHint();
    void showHintSucceeded();
};

}  // namespace quorvel
