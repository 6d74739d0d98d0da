#include "lumotrine/model/Wire.h"

#include "engine/base/Random.h"
#include "lumotrine/model/KVTGameplayModel.h"
#include "lumotrine/model/Running.h"
#include "muvex/model/collision/CollisionEntityFilterManager.h"

namespace lumotrine {

namespace {

constexpr int SMALL = 2;  // links under a bomb

}  // namespace

void Wire::generateBirds(wires::LevelSession* session) {
    layOutSlots(
        session,
        [this](int linkIndex, int size) {
            seats_.push_back({linkIndex, size});
        },
        [this](int firstLinkIndex) { hangHoop(firstLinkIndex); });
}

// The links of the gap stay, unseen and unfelt: they hold the rope together and carry the hoop.
void Wire::hangHoop(int firstLinkIndex) {
    const int end = std::min(firstLinkIndex + 2 * wireEmptyGap - 1, static_cast<int>(getLinks().size()));
    for (int i = firstLinkIndex; i < end; ++i) {
        getLinks()[i]->setOpacity(0);
        muvex::CollisionEntityFilterManager::removeAllMasks(getLinks()[i]->getBody());
    }
    hoop_ = WireNet::create();
    hoopLink_ = firstLinkIndex + wireEmptyGap / 2;
    hoop_->attachTo(this, getLinks()[hoopLink_]->getBody());
}

// Bombs differ from run to run, so their draws must not move the hoops that a seed has in store.
void Wire::seatBombs(int count, const Roll& roll) {
    wires::LevelSession* session = model().getLevelSession();
    const auto forTheNextWire = session->getGenerator()->twister;
    const bool kind = model().getLevelStateTracker().level.kind;
    std::vector<Seat> free = std::exchange(seats_, {});
    for (; count > 0 && !free.empty(); --count) {
        const std::vector<Seat> best = chooseSeats(free, roll);
        const Seat seat = best[engine::uniformInt(0, static_cast<int>(best.size()) - 1)];
        seatBird(session, seat.linkIndex, kind ? SMALL : seat.size);
        std::erase_if(free, [&](const Seat& other) { return other.linkIndex == seat.linkIndex; });
    }
    session->getGenerator()->twister = forTheNextWire;
}

// A bomb is to be leapt over: it lies between the hoop and the place where the ball comes down, but not just there.
std::vector<Wire::Seat> Wire::chooseSeats(std::vector<Seat> seats, const Roll& roll) const {
    constexpr float ROOM_TO_LAND = 38;  // units
    const auto merit = [&](const Seat& seat) {
        const float place = getPlaceOf(seat.linkIndex), room = std::abs(place - roll.from) / ROOM_TO_LAND;
        return room < 1 ? room : roll.wayTo(place) < roll.wayTo(getHoopPlace()) ? 2 : 1;
    };
    const float most = merit(*std::ranges::max_element(seats, {}, merit));
    std::erase_if(seats, [&](const Seat& seat) { return merit(seat) < most; });
    return seats;
}

// Across the path. A new rope has yet to find its shape.
float Wire::getPlaceOf(int linkIndex) const {
    const float first = getLinks().front()->getPositionX(), last = getLinks().back()->getPositionX();
    return std::lerp(first, last, static_cast<float>(linkIndex) / static_cast<float>(getLinks().size() - 1));
}

void Wire::burn() {
    for (const auto& link : getLinks()) link->setColor(engine::ColorRgb::BLACK);
    const auto gap = std::ranges::find_if(getLinks(), [](const auto& link) { return link->getOpacity() == 0; });
    if (gap != getLinks().end()) (*gap)->setToDestroy(0.5f);
}

void Wire::removePlayerCollisionFromWireLinks() {
    wires::Wire::removePlayerCollisionFromWireLinks();
    if (hoop_) hoop_->removePlayerCollisionFromWireLinks();
}

void Wire::detachEverything() {
    wires::Wire::detachEverything();
    seats_.clear();
    if (const auto hoop = std::exchange(hoop_, nullptr)) hoop->detachFromWire();
}

}  // namespace lumotrine
