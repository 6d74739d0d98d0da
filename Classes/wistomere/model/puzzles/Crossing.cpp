/*
 * Keeps the rules of a crossing in which a basket with two seats carries six people between two
 * cliffs. canMove() sorts a request into a trip, boarding or stepping out, and names the reason
 * for a refusal. move() changes the state without asking again, so canMove() has to come first.
 */
#include "wistomere/model/puzzles/Crossing.h"

#include <algorithm>

namespace wistomere {

// Asked for EMPTY, it gives the first free seat, or EMPTY when both are taken, which
// canPlaceInBasket() relies on.
int Crossing::seatOf(int person) const { return seats[0] == person ? 0 : seats[1] == person ? 1 : EMPTY; }

Crossing::Verdict Crossing::canMove(int mover) const {
    if (mover == BASKET) return canMoveBasket();
    return seatOf(mover) == EMPTY ? canPlaceInBasket(mover) : canPlaceOnCliff(mover);
}

void Crossing::move(int mover) {
    if (mover == BASKET) {
        basketAtStartSide = !basketAtStartSide;
    } else if (const int seat = seatOf(mover); seat != EMPTY) {
        seats[seat] = EMPTY;
        people[mover].onStartSide = basketAtStartSide;
    } else {
        seats[seats[0] == EMPTY ? 0 : 1] = mover;
    }
}

Crossing::Count Crossing::countOn(bool startSide, int without) const {
    Count count;
    for (int i = 0; i < std::ssize(people); ++i) {
        if (i == without || seatOf(i) != EMPTY || people[i].onStartSide != startSide) continue;
        ++(people[i].isRescuer ? count.rescuers : count.tourists);
    }
    return count;
}

bool Crossing::isCliffStateValidWithout(int person) const {
    return std::ranges::all_of(std::array{true, false}, [&](bool side) {
        const Count count = countOn(side, person);
        return count.rescuers == 0 || count.rescuers >= count.tourists;
    });
}

Crossing::Verdict Crossing::canPlaceInBasket(int person) const {
    if (seatOf(EMPTY) == EMPTY || people[person].onStartSide != basketAtStartSide) return Verdict::Impossible;
    // At least one seat is free here and EMPTY is -1, so the larger entry is the companion, or
    // EMPTY without one: {-1, 4} gives 4.
    const int other = std::max(seats[0], seats[1]);
    if (!people[person].canOperateBasket && other != EMPTY && !people[other].canOperateBasket)
        return Verdict::NoManInBasket;
    return isCliffStateValidWithout(person) ? Verdict::Allowed : Verdict::LeavesRescuersOutnumbered;
}

Crossing::Verdict Crossing::canPlaceOnCliff(int person) const {
    const auto [rescuers, tourists] = countOn(basketAtStartSide);
    if (people[person].isRescuer) return rescuers + 1 >= tourists ? Verdict::Allowed : Verdict::RescuerOverwhelmed;
    // The tourist still sits in the basket and isn't counted, so 2 rescuers and 1 tourist let him
    // in, but 2 and 2 don't.
    return rescuers == 0 || tourists < rescuers ? Verdict::Allowed : Verdict::TouristOverwhelms;
}

Crossing::Verdict Crossing::canMoveBasket() const {
    if (seats[0] == EMPTY && seats[1] == EMPTY) return Verdict::BasketEmpty;
    const bool manned =
        std::ranges::any_of(seats, [this](int person) { return person != EMPTY && people[person].canOperateBasket; });
    return manned ? Verdict::Allowed : Verdict::NoManToMove;
}

bool Crossing::isEverybodyAcross() const {
    // Whoever still sits in the basket isn't counted and keeps this false, even at the far cliff.
    const Count safe = countOn(false);
    return safe.rescuers + safe.tourists == std::ssize(people);
}

}  // namespace wistomere
