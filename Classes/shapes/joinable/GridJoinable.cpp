/*
 * Records joined neighbours in a mask per block and turns the joins into calls of the creation
 * functions. Joining and unjoining always handle both blocks, the second with the offset reversed,
 * so the two masks agree. A join made before the creation functions are set is recorded but not
 * drawn; a later refresh draws it from the mask.
 */
#include "shapes/joinable/GridJoinable.h"

#include "muvex/model/core/vars/IntPoint.h"

#include <algorithm>
#include <array>
#include <cstdlib>
#include <utility>

namespace shapes {

using muvex::IntPoint;

struct GridJoinable::Joint {
    int dx;
    int dy;
    float angle;
};

// With y up, a clockwise quarter turn takes the right side to the bottom, hence 90 for (0, -1),
// and the lower right corner to the lower left.
const GridJoinable::Joint GridJoinable::SIDES[] = {{-1, 0, 180}, {1, 0, 0}, {0, 1, 270}, {0, -1, 90}};
const GridJoinable::Joint GridJoinable::CORNERS[] = {{-1, -1, 90}, {1, -1, 0}, {1, 1, 270}, {-1, 1, 180}};

namespace {

IntPoint offsetBetween(const GridJoinable* a, const GridJoinable* b) {
    const engine::Vec2 offset = b->getGridPosition() - a->getGridPosition();
    return IntPoint().set(offset.x, offset.y);
}

}  // namespace

bool GridJoinable::isJoinable(const GridJoinable* a, const GridJoinable* b, bool sidesOnly) {
    if (!a || !b) return false;
    const auto [dx, dy] = offsetBetween(a, b);
    // An offset of (0, 0) is no neighbour, so a block can't be joined to itself; joinAll() relies
    // on that.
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

// The keys are made once and shared by all blocks, so a mask copied from one block means the same
// in another. Offset (-1, -1) gives index 0, (1, 0) gives 7 and (1, 1) gives 8; both values must
// lie between -1 and 1.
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
    if (!setJointFlag(dx, dy, true)) return;
    for (const Joint& side : SIDES) {
        if (side.dx == dx && side.dy == dy) drawSide(side, context);
    }
    // An edge join such as (1, 0) touches the corners (1, -1) and (1, 1), a diagonal one only its
    // own. So whichever of a corner's three joins comes last fills it.
    for (const Joint& corner : CORNERS) {
        const bool touchesCorner = (dx == 0 || dx == corner.dx) && (dy == 0 || dy == corner.dy);
        if (touchesCorner) drawCornerIfClosed(corner, context);
    }
}

// Adds pictures without taking old ones away, so redraw() resets the display first.
void GridJoinable::refreshSides(Context* context) {
    for (const Joint& side : SIDES) {
        if (getJointFlag(side.dx, side.dy)) drawSide(side, context);
    }
}

void GridJoinable::refreshCorners(Context* context) {
    for (const Joint& corner : CORNERS) drawCornerIfClosed(corner, context);
}

void GridJoinable::drawSide(const Joint& side, Context* context) {
    if (sideJointFunction_) sideJointFunction_(side.dx, side.dy, side.angle, engine::Vec2(side.dx, side.dy), context);
}

void GridJoinable::drawCornerIfClosed(const Joint& corner, Context* context) {
    const bool closed = getJointFlag(corner.dx, 0) && getJointFlag(0, corner.dy) && getJointFlag(corner.dx, corner.dy);
    if (closed && cornerJointFunction_) cornerJointFunction_(corner.dx, corner.dy, corner.angle, context);
}

}  // namespace shapes
