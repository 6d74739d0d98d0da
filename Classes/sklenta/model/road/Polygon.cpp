/*
 * Keeps an outline and turns its two sides into wall bodies on demand. The level must be set
 * before setActive(), which tells the display, builds missing walls switched off and then switches
 * them with the polygon.
 */
#include "sklenta/model/road/Polygon.h"

#include "sklenta/model/levels/Level.h"

namespace sklenta::model {

using namespace engine;

Polygon* Polygon::create(Points points, bool excrusion, int splitIndex) {
    auto* polygon = autoreleased(new Polygon);
    polygon->points_ = std::move(points);
    polygon->excrusion_ = excrusion;
    polygon->splitIndex_ = splitIndex;
    return polygon;
}

void Polygon::setActive(bool active) {
    level->getWorld().display->setPolygonActive(this, active);
    if (hasLeftWall && !leftWall_) createLeftWall();
    if (hasRightWall && !rightWall_) createRightWall();
    for (b2Body* wall : {leftWall_.get(), rightWall_.get()})
        if (wall) wall->SetEnabled(active);
}

// Polygons made with NO_SIDES must keep both wall flags off, as -1 is no place to split.
void Polygon::createLeftWall() { createWall(leftWall_, Points(points_.begin(), points_.begin() + splitIndex_)); }
void Polygon::createRightWall() { createWall(rightWall_, Points(points_.begin() + splitIndex_, points_.end())); }

void Polygon::createWall(common::OwnedBody& wall, const Points& side) {
    constexpr float SHORTEST = 0.5f;  // units
    const auto isApart = [&](const Vec2& point) { return point.distance(side.front()) > SHORTEST; };
    // A side with no length, such as a triangle's single point, gets no wall, and the next
    // setActive() tries again.
    if (std::ranges::none_of(side, isApart)) return;

    b2BodyDef definition;
    definition.position = SCALE.toMeters(side.front());
    definition.enabled = false;
    wall.create(level->getWorld().collisions, definition, this);
    std::vector<b2Vec2> chain;
    // Relative to the body, which stands at the first point.
    for (const Vec2& point : side) chain.push_back(SCALE.toMeters(point - side.front()));
    physics::addChain(wall, chain, false, b2FixtureDef());
    CONTACTS.setContactType(wall, WALL);
}

}  // namespace sklenta::model
