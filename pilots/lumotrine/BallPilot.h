#pragma once

#include "pilots/cockpit/Pilot.h"

namespace lumotrine {

class Wire;

// Works out the taps that lead into the next hoop soonest, and thinks again when the rope has swung.
class BallPilot : public pilots::Pilot {
public:
    using Pilot::Pilot;

    bool reachGoal() override { return winLevel() && winLevel(); }
    bool playOn() override;
    bool findsProgress() override;

    bool beginPlay() override;
    std::string pauseName() const override { return "pause"; }
    bool pauseAnswersAtOnce() const override { return true; }
    bool winFirst() override { return player.start() && winLevel(); }
    bool findsFirstWin() override;

    // The steps of a run, for tests.
    bool enterRun();                               // from any screen, up to the bubble
    bool fly(const std::function<bool()>& until);  // false when the run ends before
    bool dunk(int times);
    bool winLevel();  // in a few tries

    static const Wire* nextWire();  // with a hoop still to be dunked; null when there is none

    std::function<void()> onFrame;  // while it flies
};

}  // namespace lumotrine
