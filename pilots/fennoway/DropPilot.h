#pragma once

#include "fennoway/model/Model.h"
#include "pilots/cockpit/Pilot.h"

namespace fennoway {

// Plays the tutorial to the end of its minute, and then whole games: each turn it tries every shift in its head and
// makes the one that leaves the lowest, tightest pile.
class DropPilot : public pilots::Pilot {
public:
    using Pilot::Pilot;

    bool reachGoal() override;
    bool playOn() override;  // from one result screen to the next
    bool findsProgress() override;

    bool beginPlay() override { return player.start() && leaveMenu() && untilItsTurn(); }
    std::string pauseName() const override { return "paused"; }
    bool winFirst() override { return player.start() && leaveMenu() && playTutorial(); }
    bool findsFirstWin() override;

    bool leaveMenu();
    bool playTutorial();
    bool playToTheResult();
    bool untilItsTurn();  // or the game is ending

    void shift(const muvex::IntPoint& cell, int columns);
    void swipeDown();

private:
    void makeBestMove();

    int bestScore_ = 0;
};

}  // namespace fennoway
