#include "ovrandel/Mvc.h"
#include "pilots/cockpit/Pilot.h"

namespace {

using engine::Vec2;
using ovrandel::Mvc;

// Weaves the rope round both pegs in a figure of eight, and takes it off again.
class RopePilot : public pilots::Pilot {
public:
    using Pilot::Pilot;

    bool reachGoal() override {
        return player.until([] { return Mvc::model() != nullptr; }) && player.untilUncovered() && playOn();
    }

    bool playOn() override {
        // Left of the large peg, between the two, and round the small one the other way.
        std::vector<Vec2> way = {{30, 120}, {30, 250}, {110, 255}, {200, 265}, {200, 350}, {90, 350}};
        for (Vec2& point : way) point = Mvc::layer()->convertToWorldSpace(point);
        player.run().press(way.front());
        player.lead(way);
        const auto& points = Mvc::model()->getRope()->getPoints();
        const bool roundBoth = points.size() > 2 && points[1].pivot != points.back().pivot;

        std::ranges::reverse(way);
        player.lead(way);
        player.run().release();
        player.run().frame();
        return roundBoth && points.size() == 1;
    }
};

const pilots::Licence<RopePilot> LICENCE("ovrandel");

}  // namespace
