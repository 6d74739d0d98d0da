#pragma once

#include "pilots/cockpit/Player.h"
#include "sklenta/Mvc.h"
#include "sklenta/model/supervisors/RaceSupervisors.h"

#include <cmath>

namespace sklenta {

// Drives races with one finger, in one of several manners.
class Driver {
public:
    explicit Driver(pilots::Player& player) : player_(player) {}

    static bool never() { return false; }
    static bool always() { return true; }
    // Where the coins lie inside. The course is the same four times over.
    static bool inSharpBends() {
        constexpr float COURSE = 750, BEGIN = 90, END = 340;
        const float along = std::fmod(alongTheRace(), COURSE);
        return along > BEGIN && along < END;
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

    void setFinger(bool down) {
        if (std::exchange(down_, down) == down) return;
        down ? player_.run().press(player_.middle()) : player_.run().release();
    }

    template <class Supervisor>
    static bool isOn() {
        return dynamic_cast<Supervisor*>(Mvc::model()->getPlayer()->getLevelSupervisor()) != nullptr;
    }

    // Units from the start of the race's course; below 0 elsewhere.
    static float alongTheRace() {
        constexpr float STEP = 4;
        if (!isOn<model::SequenceLevelSupervisor>()) return -1;
        const auto* car = Mvc::model()->getPlayer()->getActiveCamera()->getCursor();
        const engine::RefPtr<common::PathPositionIterator> search = car->createClone();
        search->setFront();
        while (!search->isAtEnd() && search->getPoint().distance(car->getPoint()) > STEP) search->advanceForward(STEP);
        return search->getDistance();
    }

private:
    pilots::Player& player_;
    bool down_ = false;
};

}  // namespace sklenta
