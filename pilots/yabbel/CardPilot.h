#pragma once

#include "pilots/cockpit/Pilot.h"
#include "yabbel/view/board/GridLayer.h"

#include <optional>

namespace yabbel {

// Wins the first 21 levels, opens the endless mode, and lets its time run out after a while.
class CardPilot : public pilots::Pilot {
public:
    using Pilot::Pilot;

    bool reachGoal() override;
    bool playOn() override;  // from one game over to the next
    bool findsProgress() override;

    bool beginPlay() override { return player.start() && untilItsTurn(); }
    bool winFirst() override { return beginPlay() && makeMatch(); }
    bool findsFirstWin() override;

    bool untilItsTurn();  // false when the level is ending instead
    bool makeMatch();
    bool winLevel();  // up to its completion screen
    bool loseEndlessGameAfter(int matches);
    bool tapToContinue();

    // Carries a target to a place where it fits, and keeps the finger down.
    bool holdOverMatch(const DraggableShapeNode* target);

private:
    int bestScore_ = 0;
};

}  // namespace yabbel
