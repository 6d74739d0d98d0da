#pragma once

#include "engine/scene/Node.h"
#include "quorvel/model/board/BoardTypes.h"
#include "quorvel/model/levels/GameLevelSources.h"

#include <functional>

namespace quorvel {

// Shows on the board why a level is lost, before a box says it: the blocks that stick out blink, spikes swell, and
// what can't be reached any more shakes its head.
class MistakeEffect : public engine::Node {
public:
    // It begins once the board stands still, and calls `then` when there was time to look, or at a tap.
    static void show(GameOverReason reason, std::function<void()> then);
    // Moves the board up until the mistake can be seen above a box of that height on the screen.
    static void raiseBoardAbove(float boxTop);

private:
    MistakeEffect(GameOverReason reason, std::function<void()> then) : reason_(reason), then_(std::move(then)) {}
    void listen();
    void point();
    void finish();

    GameOverReason reason_;
    std::function<void()> then_;
};

}  // namespace quorvel
