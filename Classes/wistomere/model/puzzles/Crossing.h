#pragma once

#include <array>

namespace wistomere {

// Who stands on which cliff and who sits in the basket, and the rules for changing that.
struct Crossing {
    struct Person {
        bool isRescuer = false;
        bool canOperateBasket = false;
        bool onStartSide = true;  // while he stands on a cliff
    };
    static constexpr int EMPTY = -1;
    static constexpr int BASKET = 6;  // where someone is named who moves: the trip to the other cliff

    enum class Verdict {
        Allowed,
        Impossible,  // the basket is full, or at the other cliff
        RescuerOverwhelmed,
        TouristOverwhelms,
        NoManInBasket,
        LeavesRescuersOutnumbered,
        BasketEmpty,
        NoManToMove,
    };

    std::array<Person, 6> people{};
    std::array<int, 2> seats{EMPTY, EMPTY};  // left and right: indices of people
    bool basketAtStartSide = true;

    int seatOf(int person) const;  // EMPTY on a cliff
    Verdict canMove(int mover) const;
    void move(int mover);  // a person steps into the basket, or out of it
    bool isEverybodyAcross() const;

private:
    struct Count {
        int rescuers = 0;
        int tourists = 0;
    };

    Count countOn(bool startSide, int without = EMPTY) const;  // whoever sits in the basket counts for neither side
    bool isCliffStateValidWithout(int person) const;
    Verdict canPlaceInBasket(int person) const;
    Verdict canPlaceOnCliff(int person) const;
    Verdict canMoveBasket() const;
};

}  // namespace wistomere
