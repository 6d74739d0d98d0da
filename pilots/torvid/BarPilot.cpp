/*
 * Watches orders being served in a pub, four for the whole goal. Each look waits for a guest whose
 * order is in, taps him or leaves him alone, then follows that same guest until his order is
 * fulfilled.
 */
#include "pilots/cockpit/Pilot.h"
#include "torvid/Mvc.h"

namespace {

using namespace torvid;
using Guest = engine::RefPtr<model::ActionObject>;

// Watches the pub, and hurries every other guest.
class BarPilot : public pilots::Pilot {
public:
    using Pilot::Pilot;

    bool reachGoal() override { return player.untilShown("counter") && playOn() && playOn(); }

    bool playOn() override { return seeOneServed(true) && seeOneServed(false); }

private:
    static Guest guestWho(const char* is) {
        for (const Guest& guest : Mvc::model()->getLevel()->getGuests()) {
            if (guest->state == is) return guest;
        }
        return nullptr;
    }

    bool seeOneServed(bool hurried) {
        // Holds a reference of its own, so the guest can still be read in the last wait if the
        // level drops him.
        Guest guest;
        if (!player.until([&] { return (guest = guestWho(model::state::ORDER_RECEIVED)) != nullptr; }, 30))
            return false;
        if (hurried) {
            const engine::Node* figure = guest->getNode();
            player.tap(figure->convertToWorldSpace({0, figure->getContentSize().height / 2}));
            if (guest->speed <= 1) return false;
        }
        return player.until([&] { return guest->state == model::state::ORDER_FULFILLED; });
    }
};

const pilots::Licence<BarPilot> LICENCE("torvid");

}  // namespace
