#include "pilots/cockpit/Pilot.h"

namespace pelkin {

namespace {

// Waits for the lolly, and finds that touching it changes nothing.
class SandboxPilot : public pilots::Pilot {
public:
    using Pilot::Pilot;

    bool reachGoal() override { return player.untilShown("lolly") && playOn(); }
    bool playOn() override {
        player.seconds(5);
        return player.tap("lolly") && player.find("circle");
    }
};

const pilots::Licence<SandboxPilot> LICENCE("pelkin");

}  // namespace

}  // namespace pelkin
