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

    // -1 for a move to the left, 1 for one to the right, 0 for anything else.
    static constexpr int sideOf(AdvancedByAction action) {
        using enum AdvancedByAction;
        if (action == MoveLeft || action == MoveLeftPickUp || action == MoveLeftTurn) return -1;
        return action == MoveRight || action == MoveRightPickUp || action == MoveRightTurn ? 1 : 0;
    }
    static constexpr bool isDrop(AdvancedByAction action) {
        return action == AdvancedByAction::DropDown || action == AdvancedByAction::DropUp;
    }
};

}  // namespace quorvel
