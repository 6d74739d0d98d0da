/*
 * Turns a placement number into a side of the board and a place along it, then moves the shape
 * there and turns it about its pivot until it faces inwards. Points, pivot and size are kept in
 * step: moving shifts the points with the pivot, and a quarter turn swaps the two sizes.
 */
#include "quorvel/model/board/block/BoardPlacementGenerator.h"

#include "engine/base/Random.h"
#include "muvex/utils/Assertion.h"
#include "quorvel/model/board/BoardMath.h"

#include <utility>

namespace quorvel {

using engine::Vec2;

BoardPlacementGenerator* BoardPlacementGenerator::create(Points& points, int placement, int boardWidth, int margin) {
    auto* generator = engine::autoreleased(new BoardPlacementGenerator(points, boardWidth, margin));
    generator->placeBlocksAt(placement);
    return generator;
}

// Members are initialised in the order of their declaration, size_ before points_, so the copy is
// taken after the points have moved to the origin.
BoardPlacementGenerator::BoardPlacementGenerator(Points& points, int boardWidth, int margin)
    : boardWidth_(boardWidth), margin_(margin), size_(BoardMath::normalizePoints(points).size), points_(points) {}

void BoardPlacementGenerator::placeBlocksAt(int placement) {
    const int entries = boardWidth_ - 2 * margin_;  // on each side
    // Without entries the remainders below would divide by zero.
    if (!muvex::Assertion::make(entries > 0, "no board is that small")) return;

    if (placement == -1) placement = engine::uniformInt(0, 4 * entries - 1);
    // A remainder can be negative in C++, hence the second one: with 48 entries in all, −3 becomes
    // 45 and 50 becomes 2.
    placement = ((placement % (4 * entries)) + 4 * entries) % (4 * entries);

    // The sides count from their higher end, these from just below their lower one.
    const int along = boardWidth_ - margin_ - 2 - placement % entries;
    // On a board 20 wide with a margin of 4, a side has 12 entries. Placement 14 is then the third
    // on the right side: along is 20 − 4 − 2 − 2 = 12, and the pivot lies at y = 13.
    switch (placement / entries) {
        case 0:
            return placeUp(along);
        case 1:
            return placeRight(along);
        case 2:
            return placeDown(along);
        default:
            return placeLeft(along);
    }
}

void BoardPlacementGenerator::place(BlockDirection direction, int x, int y, int quarterTurns) {
    direction_ = direction;
    // The pivot must be in place first, as the turns go round it.
    setPosition(x, y);
    for (int i = 0; i < quarterTurns; ++i) turnRight();
}

// A shape that is even both ways keeps its cells when it is turned, so at these two sides it begins one cell farther
// out.
void BoardPlacementGenerator::placeDown(int along) { place(BlockDirection::UP, along + 1, isEven() ? -1 : 0, 2); }

void BoardPlacementGenerator::placeLeft(int along) { place(BlockDirection::RIGHT, isEven() ? -1 : 0, along + 1, 1); }

void BoardPlacementGenerator::placeUp(int along) { place(BlockDirection::DOWN, along + 1, boardWidth_ - 1, 0); }

void BoardPlacementGenerator::placeRight(int along) { place(BlockDirection::LEFT, boardWidth_ - 1, along + 1, 3); }

void BoardPlacementGenerator::turnRight() {
    swapSize();
    const float shift = isEven() ? 1 : 0;
    for (Vec2& point : points_) {
        const Vec2 offset = point - pivot_;
        // For a 2 by 2 shape the shift of 1 takes offset (0, 0) to (1, 0) and (1, 0) to (1, 1).
        // Without it the turned cells would lie one column further left.
        point = pivot_ + Vec2(shift - offset.y, offset.x);
    }
}

void BoardPlacementGenerator::setPosition(int x, int y) {
    const Vec2 position(static_cast<float>(x), static_cast<float>(y));
    for (Vec2& point : points_) point += position - pivot_;
    pivot_ = position;
}

bool BoardPlacementGenerator::isEven() const {
    return static_cast<int>(size_.x) % 2 == 0 && static_cast<int>(size_.y) % 2 == 0;
}

void BoardPlacementGenerator::swapSize() { std::swap(size_.x, size_.y); }

}  // namespace quorvel
