#pragma once

#include "engine/base/RefPtr.h"
#include "engine/scene/Layer.h"
#include "quorvel/controller/coaching/GameLevelStateMonitor.h"

namespace quorvel {

// Shows a player whose piece rests against the wall that it can go on round the corner.
class WallBounceHelperGameLevelMonitor : public GameLevelStateMonitor {
public:
    explicit WallBounceHelperGameLevelMonitor(bool celebrate) : celebrate_(celebrate) {}  // praises the first time
    void init(QrvGameLevel* level) override;
    bool isIdleAtEdge() const;
    bool showHelpMessage();  // false when it may not appear now

private:
    void onWallBounced();
    void look();
    void hideHelp();

    const bool celebrate_;
    bool done_ = false;
    bool helpShown_ = false;
    int looksAtEdge_ = 0;
    engine::RefPtr<engine::Layer> help_;
};

}  // namespace quorvel
