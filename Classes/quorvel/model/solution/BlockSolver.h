#pragma once

namespace quorvel {

struct BlockSolver {
    // The move that led to a position: found by the search, recorded in play, replayed by the autopilot.
    enum class AdvancedByAction : int {
        None = 0,  // where a search starts
        MoveLeft = 1,
        MoveRight = 2,
        MoveLeftPickUp = 3,
        MoveRightPickUp = 4,
        MoveLeftTurn = 5,  // round a corner of the board
        MoveRightTurn = 6,
        DropDown = 7,  // towards the centre
        DropUp = 8,    // away from it
    };
};

}  // namespace quorvel
