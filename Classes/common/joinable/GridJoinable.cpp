/*
 * Each block records which of its eight neighbours are joined, as flags and as counts per corner,
 * and derives its joints from these. tryJoin() and tryUnjoin() treat both blocks alike, each with
 * the offset seen from its own side. The drawing is left to the two creation functions, and the
 * refresh methods call them again from the recorded state without changing it.
 */
#include "common/joinable/GridJoinable.h"

#include "muvex/model/core/vars/IntPoint.h"

#include <algorithm>
#include <array>
#include <cstdlib>
#include <utility>

namespace common {

using muvex::IntPoint;

namespace {

IntPoint offsetBetween(const GridJoinable* a, const GridJoinable* b) {
    const engine::Vec2 offset = b->getGridPosition() - a->getGridPosition();
    return IntPoint().set(offset.x, offset.y);
}

}  // namespace

// A block is no neighbour of itself, so the offset (0, 0) fails. The diagonal (1, 1) passes only
// without sidesOnly.
bool GridJoinable::isJoinable(const GridJoinable* a, const GridJoinable* b, bool sidesOnly) {
    if (!a || !b) return false;
    const auto [dx, dy] = offsetBetween(a, b);
    if (std::abs(dx) > 1 || std::abs(dy) > 1 || (dx == 0 && dy == 0)) return false;
    return !sidesOnly || dx == 0 || dy == 0;
}

bool GridJoinable::tryJoin(GridJoinable* a, GridJoinable* b, Context* context) {
    if (!isJoinable(a, b, false)) return false;
    const auto [dx, dy] = offsetBetween(a, b);
    a->createSideJoint(dx, dy, context);
    b->createSideJoint(-dx, -dy, context);
    return true;
}

bool GridJoinable::tryUnjoin(GridJoinable* a, GridJoinable* b) {
    if (!isJoinable(a, b, false)) return false;
    const auto [dx, dy] = offsetBetween(a, b);
    a->destroySideJoint(dx, dy);
    b->destroySideJoint(-dx, -dy);
    return true;
}

// The nine keys are made at the first call and shared by all blocks. The offset (-1, -1) has index
// 0 and (1, 0) has 3 * 2 + 0 + 1 = 7; an offset beyond -1 to 1 would miss the array or hit another
// cell's key.
int GridJoinable::getJointKey(int dx, int dy) {
    static const std::array<int, 9> keys = [] {
        std::array<int, 9> made;
        std::ranges::generate(made, BooleanMask::createKey);
        return made;
    }();
    return keys[3 * (dx + 1) + dy + 1];
}

void GridJoinable::setCreationFunction(CornerFunction corner, SideFunction side) {
    cornerJointFunction_ = std::move(corner);
    sideJointFunction_ = std::move(side);
}

void GridJoinable::createSideJoint(int dx, int dy, Context* context) {
    // A neighbour that is already joined must not be counted at the corners a second time.
    if (!setJointFlag(dx, dy, true)) return;
    if (dx == 0 || dy == 0) _createSideJoint(dx, dy, context);
    for (GridJoinableCornerMask& corner : cornerMasks_) {
        // The corner {2, 0} counts (1, 0), (0, -1) and (1, -1). Whichever of them comes third
        // closes it, and it is drawn as (1, -1).
        if (corner.isBeside(dx, dy) && corner.set(true)) _createCornerJoint(corner.x - 1, corner.y - 1, context);
    }
}

void GridJoinable::destroySideJoint(int dx, int dy) {
    // Without a flag to take back, the counts would fall below the number of joined neighbours.
    if (!setJointFlag(dx, dy, false)) return;
    for (GridJoinableCornerMask& corner : cornerMasks_) {
        if (corner.isBeside(dx, dy)) corner.set(false);
    }
}

// Flags and counts go together. With a count left at 3, the next join would make it 4, and the
// corner wouldn't close.
void GridJoinable::clearJoinMask() {
    joinMask_.clear();
    for (GridJoinableCornerMask& corner : cornerMasks_) corner.clear();
}

void GridJoinable::refreshSides(Context* context) {
    for (const auto& [dx, dy] : {IntPoint(-1, 0), {1, 0}, {0, 1}, {0, -1}}) {
        if (getJointFlag(dx, dy)) _createSideJoint(dx, dy, context);
    }
}

void GridJoinable::refreshCorners(Context* context) {
    for (const GridJoinableCornerMask& corner : cornerMasks_) {
        if (corner.get()) _createCornerJoint(corner.x - 1, corner.y - 1, context);
    }
}

void GridJoinable::_createSideJoint(int dx, int dy, Context* context) {
    // Clockwise from the right: right 0, down 90, left 180, up 270.
    const float angle = dy == -1 ? 90 : dx == -1 ? 180 : dy == 1 ? 270 : 0;
    if (sideJointFunction_) sideJointFunction_(dx, dy, angle, engine::Vec2(dx, dy), context);
}

void GridJoinable::_createCornerJoint(int dx, int dy, Context* context) {
    // Clockwise from the lower right: (1, -1) 0, (-1, -1) 90, (-1, 1) 180, (1, 1) 270.
    const float angle = dy < 0 ? (dx > 0 ? 0 : 90) : (dx < 0 ? 180 : 270);
    if (cornerJointFunction_) cornerJointFunction_(dx, dy, angle, context);
}

}  // namespace common
