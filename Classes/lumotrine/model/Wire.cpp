/*
 * Furnishes a rope with its hoop and bombs. Laying out the slots gathers the free seats and hangs
 * the hoop; the bombs are drawn from those seats only afterwards. Gap links are marked by opacity
 * 0, by which burn() later finds the place to part.
 */
#include "lumotrine/model/Wire.h"

#include "engine/base/Random.h"
#include "lumotrine/model/KVTGameplayModel.h"
#include "lumotrine/model/Running.h"
#include "muvex/model/collision/CollisionEntityFilterManager.h"

namespace lumotrine {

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
    // If wireEmptyGap were 4 and the first link 10, links 10 to 16 would vanish and the hoop would
    // hang on link 12. The range is cut off at the rope's end.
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
    // Putting this state back at the end undoes whatever the seating draws from the session's
    // generator, so the next rope starts from the same numbers.
    const auto forTheNextWire = session->getGenerator()->twister;
    for (int count = running::model().getLevelStateTracker().level.drawOwlCount(); count > 0 && !free.empty();
         --count) {
        Seat& seat = free[engine::uniformInt(0, static_cast<int>(free.size()) - 1)];
        seatBird(session, seat.linkIndex, seat.size);
        // The last seat fills the place of the used one, so none is taken twice. As seat refers
        // into the list, it must be used before this.
        seat = free.back();
        free.pop_back();
    }
    session->getGenerator()->twister = forTheNextWire;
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
    // The member is emptied first, so a repeated call finds nothing, while the local reference
    // keeps the hoop alive until it is detached.
    if (const auto hoop = std::exchange(hoop_, nullptr)) hoop->detachFromWire();
}

}  // namespace lumotrine
