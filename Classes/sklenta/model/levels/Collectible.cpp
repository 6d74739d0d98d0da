/*
 * Gives a coin its Box2D body, which stays disabled until setActive turns it on, so that a
 * sleeping coin takes no part in collisions.
 */
#include "sklenta/model/levels/Collectible.h"

#include "engine/physics/Shapes.h"
#include "sklenta/model/levels/Level.h"

namespace sklenta::model {

Collectible* Collectible::create(Level* level, const engine::Vec2& centre) {
    auto* coin = engine::autoreleased(new Collectible);
    coin->level_ = level;
    // The level must be set by now, since createBody gets the collision world from it. Both
    // lengths are turned from road units into metres here.
    coin->createBody(SCALE.toMeters(centre), SCALE.toMeters(RADIUS));
    return coin;
}

void Collectible::createBody(const b2Vec2& position, float radius) {
    b2BodyDef definition;
    definition.type = b2_dynamicBody;
    definition.position = position;
    definition.enabled = false;
    body_.create(level_->getWorld().collisions, definition, this);

    engine::physics::addShape(body_, engine::physics::circle(radius), {.density = 0.00001f});  // a car doesn't feel it
    CONTACTS.setContactType(body_, COLLECTIBLE);
}

void Collectible::setActive(bool active) {
    level_->getWorld().display->setCollectibleActive(this, active);
    body_->SetEnabled(active);
}

}  // namespace sklenta::model
