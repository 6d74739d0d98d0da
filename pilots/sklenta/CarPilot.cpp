#include "pilots/cockpit/Pilot.h"
#include "pilots/sklenta/Driver.h"

namespace sklenta {

namespace {

// Wins a race, then never touches the screen until a van is first.
class CarPilot : public pilots::Pilot {
public:
    using Pilot::Pilot;

    bool reachGoal() override {
        if (!player.until(isThere) || !playOn() || tour().getRace() != 2) return false;
        for (int earlier = 0; tour().getRace() > earlier;) {
            earlier = tour().getRace();
            if (!race(Driver::never)) return false;
        }
        return true;
    }

    bool playOn() override { return race(Driver::inSharpBends); }

    bool beginPlay() override {
        return player.start() && player.until(isThere) && player.untilUncovered() && player.untilGone("loading");
    }
    std::string pauseName() const override { return "paused"; }
    bool pauseAnswersAtOnce() const override { return true; }

private:
    static bool isThere() { return Mvc::model() != nullptr; }
    static model::Tour& tour() { return Mvc::model()->getTour(); }

    // From one countdown to the next: that of the following race, or of the same one again.
    bool race(const std::function<bool()>& holds) {
        const int number = tour().getRace();
        if (!driver_.race(holds)) return false;
        if (tour().getRace() > number) return driver_.goOn();
        if (!player.untilShown("gameOver") || !player.untilGone("arriving")) return false;
        player.tap(player.middle());
        return player.until(Driver::isOn<model::PrepareAILevelSupervisor>) && player.untilUncovered();
    }

    Driver driver_{player};
};

const pilots::Licence<CarPilot> LICENCE("sklenta");

}  // namespace

}  // namespace sklenta
