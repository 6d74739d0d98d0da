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
        if (!watchRace()) return false;
        player.tap(engine::Vec2(160, 240));
        return comesTo<model::PrepareAILevelSupervisor>();
    }

    bool beginPlay() override {
        return player.start() && player.until([] { return Mvc::model() != nullptr; }) && watchRace();
    }
    std::string pauseName() const override { return "paused"; }

private:
    // To the straight on which the car waits for a tap.
    bool watchRace() {
        return comesTo<model::SequenceLevelSupervisor>() && player.until([] { return roadSays("You Win\n:)"); }, 60) &&
               player.until([] { return roadSays("Tap\n\nto\n\ncontinue"); }) &&
               comesTo<model::TapToContinueLevelSupervisor>();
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
