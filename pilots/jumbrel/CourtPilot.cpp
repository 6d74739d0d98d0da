#include "pilots/cockpit/Pilot.h"

namespace {

// There is nothing to play: it looks whether the court stands, and stays standing when it is poked.
class CourtPilot : public pilots::Pilot {
public:
    using Pilot::Pilot;

    bool reachGoal() override { return player.untilShown("banner") && player.untilShown("backboard"); }

    bool playOn() override {
        const engine::Vec2 before = player.centreOf(player.find("backboard"));
        player.drag(before, before - engine::Vec2(0, 100));
        player.seconds(10);
        return player.centreOf(player.find("backboard")) == before;
    }
};

const pilots::Licence<CourtPilot> LICENCE("jumbrel");

}  // namespace
