#pragma once

#include "pilots/cockpit/Pilot.h"

namespace vashtel {

class Planet;
class PlanetPassage;

// Holds, and lets go when the ship points along the passage and no band will bar it. It looks out for nothing else.
class OrbitPilot : public pilots::Pilot {
public:
    using Pilot::Pilot;

    bool reachGoal() override;  // the first lesson and three levels
    bool playOn() override;     // from the start of a run to that of the next, won or lost
    bool findsProgress() override;

    bool beginPlay() override;  // past the first levels, where any place of the screen steers
    std::string pauseName() const override { return "pause"; }
    void playOnAfterPause() override { player.tap("resumeButton"); }
    bool winFirst() override;  // the lesson
    bool findsFirstWin() override;

    bool tapToPlay();
    // These give false when it takes too long, or when the ship leaves the corridor.
    bool flyUntil(const std::function<bool()>& condition, float maxSeconds = 120);
    bool goToNextRun();
    void steer();  // one frame
    void hold(bool down);
    static bool isShipInCorridor();

private:
    static bool isBarred(const PlanetPassage* way);

    bool holding_ = false;
    const Planet* leaving_ = nullptr;  // the planet at which it has let go
    int coastingFrames_ = 0;
    int circlingFrames_ = 0;
};

}  // namespace vashtel
