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
    std::vector<Seat> seats;
    layOutSlots(
        session,
        [&seats](int linkIndex, int size) {
            seats.push_back({linkIndex, size});
        },
        [this](int firstLinkIndex) { hangHoop(firstLinkIndex); });
    seatBombs(session, std::move(seats));
}

// The links of the gap stay, unseen and unfelt: they hold the rope together and carry the hoop.
void Wire::hangHoop(int firstLinkIndex) {
    const int end = std::min(firstLinkIndex + 2 * wireEmptyGap - 1, static_cast<int>(getLinks().size()));
    for (int i = firstLinkIndex; i < end; ++i) {
        getLinks()[i]->setOpacity(0);
        muvex::CollisionEntityFilterManager::removeAllMasks(getLinks()[i]->getBody());
    }
    hoop_ = WireNet::create();
    hoop_->attachTo(this, getLinks()[firstLinkIndex + wireEmptyGap / 2]->getBody());
}

// Bombs differ from run to run, so their draws must not move the hoops that a seed has in store.
void Wire::seatBombs(wires::LevelSession* session, std::vector<Seat> free) {
    const auto forTheNextWire = session->getGenerator()->twister;
    const Level& level = model().getLevelStateTracker().level;
    for (int count = level.drawOwlCount(); count > 0 && !free.empty(); --count) {
        const std::vector<Seat> fair = chooseFair(free);
        const Seat seat = fair[engine::uniformInt(0, static_cast<int>(fair.size()) - 1)];
        seatBird(session, seat.linkIndex, level.kind ? SMALL : seat.size);
        std::erase_if(free, [&](const Seat& other) { return other.linkIndex == seat.linkIndex; });
    }
    session->getGenerator()->twister = forTheNextWire;
}

// Who has just dunked sees this rope a quarter of a second before landing on it, and rolls on the way they came. So the
// seats there stay free as far as the rope allows, and to beginners also those beside its own hoop.
std::vector<Wire::Seat> Wire::chooseFair(std::vector<Seat> seats) const {
    constexpr float ROOM_TO_LAND = 85, ROOM_TO_DUNK = 75;  // units
    const WireNet* above = model().getHoopAbove(*this);
    const bool kind = model().getLevelStateTracker().level.kind;
    const auto room = [&](const Seat& seat) {
        const engine::Vec2 place = getLinks()[seat.linkIndex]->getPosition();
        const auto from = [&](const WireNet* hoop) { return std::abs((place - hoop->getPosition()).dot(getNormal())); };
        return std::min({1.0f, above ? from(above) / ROOM_TO_LAND : 1, kind ? from(hoop_) / ROOM_TO_DUNK : 1});
    };
    const float most = room(*std::ranges::max_element(seats, {}, room));
    std::erase_if(seats, [&](const Seat& seat) { return room(seat) < most; });
    return seats;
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
    if (const auto hoop = std::exchange(hoop_, nullptr)) hoop->detachFromWire();
}

}  // namespace lumotrine
