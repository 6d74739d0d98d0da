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
        if (!player.find("lolly")) return false;
        const engine::Vec2 before = player.centreOf(player.find("lolly"));
        player.drag(before, before + engine::Vec2(50, 50));
        return player.find("circle") && player.centreOf(player.find("lolly")) == before;
    }
};

const pilots::Licence<SandboxPilot> LICENCE("pelkin");

}  // namespace

}  // namespace pelkin
