/*
 * Lets the discs run free for a while, then holds a finger down at one of two opposite points
 * until every disc is within 90 of it, or the wait runs out.
 */
#include "hasprel/Mvc.h"
#include "pilots/cockpit/Pilot.h"

namespace {

using engine::Vec2;
using hasprel::Mvc;

// Lets the discs stray, then calls them all together.
class SwarmPilot : public pilots::Pilot {
public:
    using Pilot::Pilot;

    bool reachGoal() override { return player.untilShown("disc") && playOn(); }

    bool playOn() override {
        player.seconds(15);
        // Each round calls from the opposite point, (-20, -110) first, about 224 from the last, so
        // a crowd still at the old place does not count as gathered.
        finger_ = -finger_;
        if (areGathered()) return false;
        player.run().press(Mvc::layer()->getWorldNode()->convertToWorldSpace(finger_));
        const bool came = player.until([this] { return areGathered(); }, 40);
        player.run().release();
        player.run().frame();
        return came;
    }

private:
    bool areGathered() const {
        return std::ranges::all_of(Mvc::model()->getVehicles(), [this](const steering::Vehicle* one) {
            const Vec2 place = Vec2(one->position().x, one->position().z) * hasprel::model::Vehicle::POINTS_PER_UNIT;
            return place.distance(finger_) < 90;
        });
    }

    Vec2 finger_{20, 110};  // in the world
};

const pilots::Licence<SwarmPilot> LICENCE("hasprel");

}  // namespace
