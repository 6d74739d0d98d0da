#pragma once

#include "pilots/cockpit/Player.h"
#include "sklenta/Mvc.h"
#include "sklenta/model/supervisors/RaceSupervisors.h"

namespace sklenta {

// Drives races with one finger, in one of several manners.
class Driver {
public:
    explicit Driver(pilots::Player& player) : player_(player) {}

    static bool never() { return false; }
    static bool always() { return true; }
    // As the coins ask for it.
    static bool inSharpBends() {
        if (!isOn<model::SequenceLevelSupervisor>()) return false;
        const auto* cursor = Mvc::model()->getPlayer()->getActiveCamera()->getCursor();
        return model::SequenceLevelSupervisor::isWorthBraking(cursor->measureDistance());
    }

    // From the countdown over the finish line. False when it takes too long.
    bool race(const std::function<bool()>& holds) {
        const bool arrived = player_.until(
            [&] {
                setFinger(holds());
                return isOn<model::ResultsLevelSupervisor>();
            },
            60);
        setFinger(false);
        return arrived;
    }

    // After a win: holds where the road asks for it, up to the next countdown.
    bool goOn() {
        if (!player_.until(isOn<model::TapToContinueLevelSupervisor>, 30)) return false;
        setFinger(true);
        const bool arrived = player_.until(isOn<model::PrepareAILevelSupervisor>, 30);
        setFinger(false);
        return arrived;
    }

    void setFinger(bool down) {
        if (std::exchange(down_, down) == down) return;
        down ? player_.run().press(player_.middle()) : player_.run().release();
    }

    template <class Supervisor>
    static bool isOn() {
        return dynamic_cast<Supervisor*>(Mvc::model()->getPlayer()->getLevelSupervisor()) != nullptr;
    }

private:
    pilots::Player& player_;
    bool down_ = false;
};

}  // namespace sklenta
