#pragma once

#include "pilots/cockpit/Pilot.h"

namespace kavotrine {

// Hovers above each wire until the fall leads through its gap.
class WirePilot : public pilots::Pilot {
public:
    static constexpr int GOAL = 10;

    using Pilot::Pilot;

    bool reachGoal() override { return playRun(GOAL); }
    bool playOn() override { return playRun(GOAL); }
    bool findsProgress() override;

    bool beginPlay() override;
    std::string pauseName() const override { return "pause"; }
    bool pauseAnswersAtOnce() const override { return true; }
    bool winFirst() override { return player.start() && enterRun() && flyTo(1) && endRun(); }
    bool findsFirstWin() override;

    // The steps of a run, for tests.
    bool enterRun();          // from the menu or a game over, up to the bubble
    bool flyTo(int score);    // false when the run ends before
    bool crash();             // into the next sleeper; then the game over stands
    bool playRun(int score);  // all three

    std::function<void()> onFrame;  // while it flies

private:
    bool endRun();  // by a sleeper
    bool fly(bool throughTheGap, const std::function<bool()>& done);
};

}  // namespace kavotrine
