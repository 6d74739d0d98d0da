#pragma once

#include "quorvel/controller/coaching/GameLevelStateMonitor.h"

namespace quorvel {

// Notices a player who keeps dropping the piece past blocks, and shows that they have to be hit from above.
class SideDropGameLevelStateMonitor : public GameLevelStateMonitor {
public:
    explicit SideDropGameLevelStateMonitor(int threshold) : threshold_(threshold) {}  // drops past a block
    void init(QrvGameLevel* level) override;
    bool showSideDropHint();  // false when it may not appear now

private:
    void countIfPassingBlock();

    const int threshold_;
    int drops_ = 0;
    bool counted_ = false;  // the drop under way
    bool done_ = false;     // it has counted to the end once
    bool hintDue_ = false;
};

}  // namespace quorvel
