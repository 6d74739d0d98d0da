#pragma once

#include "quorvel/controller/coaching/GameLevelStateMonitor.h"

namespace quorvel {

// Introduces the button that makes the player's last moves again.
class FirstTimeReplayHintGameLevelMonitor : public GameLevelStateMonitor {
public:
    void init(QrvGameLevel* level) override;
    bool showHint();  // false when it may not appear now

private:
    void onReplayUsed();
};

}  // namespace quorvel
