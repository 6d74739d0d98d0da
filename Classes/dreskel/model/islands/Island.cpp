/*
 * Builds a piece of ground from tiles and a closed physics chain, and answers questions about
 * points along that chain. The chain's body carries a holder with the collision category, and by
 * that owning() finds the way back from a body to its island.
 */
#include "dreskel/model/islands/Island.h"

#include "dreskel/model/Running.h"
#include "dreskel/model/gravity/DRKCollisionWorld.h"
#include "dreskel/model/level/DRKGameLevel.h"
#include "muvex/model/collision/CollisionEntityHolder.h"

namespace dreskel {

using engine::Vec2;

int Island::collisionCategory = 0;

Island* Island::create() {
    auto* island = new Island;
    return engine::created(island, island->init());
}

Island* Island::owning(const b2Body* body) {
    const auto* holder = muvex::CollisionEntityHolder::of(body);
    return holder && holder->type == collisionCategory ? dynamic_cast<Island*>(holder->entity) : nullptr;
}

void Island::addTile(muvex::ScreenObject* tile) {
    const engine::Rect box = tile->getBoundingBox();
    tile->setWorldRect(box);
    // The first tile replaces the default box, so that the union covers nothing but tiles.
    tiledBoundingBox_ = tiles_.empty() ? box : tiledBoundingBox_.unionWith(box);
    tiles_.pushBack(muvex::autoreleased(new IslandTile(tile)));
    running::level()->getWorldGrid()->registerWorldObject(tiles_.back());
    tile->hook().view();
}

void Island::initCollisionChain(const std::vector<Vec2>& points) {
    setBody(running::physics()->createChainBody(points, true));
    chainPoints_ = points;
    muvex::CollisionEntityHolder::attach(getBody(), this, collisionCategory);
}

Vec2 Island::getPointAtIndex(int index) const {
    const int count = getPointCount();
    // The second modulo lifts negative remainders: with 5 points, index -1 becomes 4 and index 5
    // becomes 0. Without points this would divide by zero.
    return chainPoints_[(index % count + count) % count];
}

void Island::getNormalAtIndex(int index, Vec2& out) const {
    // Taken from the neighbour before to the neighbour after, so at a corner it lies between the
    // directions of the two edges.
    out = (getPointAtIndex(index + 1) - getPointAtIndex(index - 1)).normalized();
}

Vec2 Island::getOffsetPointAtIndex(int index, float distance) const {
    Vec2 along;
    getNormalAtIndex(index, along);
    return getPointAtIndex(index) + along.perpendicular() * distance;
}

}  // namespace dreskel
