#pragma once

#include "quorvel/model/levels/GameLevelSources.h"

namespace quorvel {

// Shows on the board why a level is lost, beside the box that says it: the blocks that stick out blink, spikes swell,
// and what can't be reached any more shakes its head.
class MistakeEffect {
public:
    MistakeEffect() = delete;

    static void show(GameOverReason reason);  // begins once the board stands still
    // Moves the board up until the mistake can be seen above a box of that height on the screen.
    static void raiseBoardAbove(float boxTop);

private:
    static void point(GameOverReason reason);
};

}  // namespace quorvel
