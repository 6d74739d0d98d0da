#include "pilots/cockpit/Pilot.h"
#include "pilots/sklenta/Driver.h"

namespace sklenta {

namespace {

// Learns to brake, wins a race, then never touches the screen until a van is first.
class CarPilot : public pilots::Pilot {
public:
    using Pilot::Pilot;

    bool reachGoal() override {
        if (!player.until(isThere) || !learn([] { return Driver::isOn<model::PrepareAILevelSupervisor>(); }))
            return false;
        if (!playOn() || tour().getRace() != 2) return false;
        for (int earlier = 0; tour().getRace() > earlier;) {
            earlier = tour().getRace();
            if (!race(Driver::never)) return false;
        }
        return true;
    }

    bool playOn() override { return race(Driver::inSharpBends); }

    bool findsProgress() override {
        return player.until(isThere) && tour().getBest() == best_ && best_ > 0 &&
               Driver::isOn<model::PrepareAILevelSupervisor>();
    }

    bool beginPlay() override { return player.start() && player.until(isThere) && player.untilUncovered(); }
    std::string pauseName() const override { return "paused"; }

    bool winFirst() override {
        return player.start() && player.until(isThere) && learn([] { return tour().getScore() > 0; });
    }
    bool findsFirstWin() override { return player.until(isThere) && tour().getBest() > 0; }

private:
    static bool isThere() { return Mvc::model() != nullptr; }
    static model::Tour& tour() { return Mvc::model()->getTour(); }

    // Obeys the hand until then.
    bool learn(const std::function<bool()>& until) {
        const auto obey = [&] {
            driver_.setFinger(Mvc::model()->getPlayer()->getLevelSupervisor()->getHint() == model::Hint::Hold);
            return until();
        };
        const bool learned = player.until(obey, 60);
        driver_.setFinger(false);
        return learned;
    }

    // From one countdown to the next: that of the following race, or of a new run.
    bool race(const std::function<bool()>& holds) {
        constexpr float PARTY = 1.1f;  // seconds
        const int number = tour().getRace();
        if (!driver_.race(holds)) return false;
        best_ = tour().getBest();
        if (tour().getRace() > number)
            player.seconds(PARTY);
        else if (!player.untilShown("gameOver") || !player.untilGone("arriving"))
            return false;
        player.tap(player.middle());
        return player.until([] { return Driver::isOn<model::PrepareAILevelSupervisor>(); }) && player.untilUncovered();
    }

    Driver driver_{player};
    int best_ = 0;
};

const pilots::Licence<CarPilot> LICENCE("sklenta");

}  // namespace

}  // namespace sklenta
