#include "pilots/cockpit/Pilot.h"
#include "pilots/sklenta/Road.h"
#include "sklenta/Mvc.h"
#include "sklenta/model/supervisors/RaceSupervisors.h"

namespace sklenta {

namespace {

// Watches races, and taps for the next one.
class CarPilot : public pilots::Pilot {
public:
    using Pilot::Pilot;

    bool reachGoal() override {
        return player.until([] { return Mvc::model() != nullptr; }) && playOn() && playOn() && playOn();
    }

    bool playOn() override {
        if (!comesTo<model::SequenceLevelSupervisor>()) return false;
        if (!player.until([] { return roadSays("You Win\n:)"); }, 60)) return false;
        if (!player.until([] { return roadSays("Tap\n\nto\n\ncontinue"); })) return false;
        if (!comesTo<model::TapToContinueLevelSupervisor>()) return false;
        tumble();
        return comesTo<model::PrepareAILevelSupervisor>();
    }

private:
    // Once round, so that it lands on its wheels.
    void tumble() {
        for (int quarter = 0; quarter < 4; ++quarter) {
            player.tap(engine::Vec2(160, 240));
            player.seconds(0.5f);
        }
    }
    template <class Supervisor>
    bool comesTo() {
        return player.until([] { return dynamic_cast<Supervisor*>(Mvc::model()->getLevelSupervisor()) != nullptr; },
                            30);
    }
};

const pilots::Licence<CarPilot> LICENCE("sklenta");

}  // namespace

}  // namespace sklenta
