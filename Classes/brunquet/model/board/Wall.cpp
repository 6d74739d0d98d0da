/*
 * A wall is a static edge between two corners of the board, with a body only while it is in the
 * world.
 */
#include "brunquet/model/board/Wall.h"

namespace brunquet::model {

using namespace engine;

Wall* Wall::create(World& world, const Vec2& start, const Vec2& end, const muvex::IntPoint& normal) {
    auto* wall = autoreleased(new Wall);
    wall->world_ = &world;
    wall->start = start;
    wall->end = end;
    wall->normal = normal;
    return wall;
}

void Wall::addToWorld() {
    b2BodyDef definition;
    definition.position = SCALE.toMeters(start);
    body_.create(world_->collisions, definition, this);
    // The body sits at the start, so the edge's points are relative to it; the plain end would
    // count the start twice.
    physics::addEdge(body_, {0, 0}, SCALE.toMeters(end - start), b2FixtureDef());
    CONTACTS.setContactType(body_, WALL);
}

// A line covers no cell, so it counts as one unit thick.
Rect Wall::getWorldCoordinates() {
    return {start, Size(std::max(end.x - start.x, 1.0f), std::max(end.y - start.y, 1.0f))};
}

}  // namespace brunquet::model
