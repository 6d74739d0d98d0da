/*
 * Builds a crate with a physics body and reacts to its contacts: the island or a racer frees it
 * from the balloon, and a racer also collects it. Both removals wait until the physics step is
 * over.
 */
#include "dreskel/model/powerups/PowerupCrate.h"

#include "dreskel/model/islands/Island.h"
#include "dreskel/model/players/Player.h"
#include "muvex/model/collision/CollisionEntityHolder.h"
#include "muvex/model/collision/CollisionWorld.h"
#include "muvex/model/events/EventScheduler.h"
#include "muvex/model/state/GameplaySession.h"
#include "muvex/utils/ContentLoader.h"

namespace dreskel {

using namespace muvex;

PowerupCrate* PowerupCrate::create(PowerupParachute* parachute, const engine::Vec2& position) {
    auto* crate = autoreleased(new PowerupCrate(parachute));
    ContentLoader::init(crate, "Gameplay/basket.png");
    crate->setOpacity(100);
    crate->hook().pos(position).zOrder(200).view().updatable();

    auto box = GameplaySession::getInstance()->getCollisionWorld()->createBoxBody();
    box.damping(1.4f).density(1).friction(0.01f).setHolder(0).build(crate);
    crate->getBody()->SetSleepingAllowed(false);
    return crate;
}

void PowerupCrate::handleCollision(CollisionEntityHolder* other, b2Body*) {
    const bool byRacer = other->type == Player::collisionCategory;
    // Runs at every such contact; removeParachute() acts on the first alone.
    if (byRacer || other->type == Island::collisionCategory) parachute_->removeParachute();
    // Two racers can touch the crate in one step; the flag lets only the first contact schedule
    // the removal.
    if (byRacer && !std::exchange(collected_, true)) removeAfterStep(this);
}

void removeAfterStep(CollisionEntity* entity) {
    // Box2D forbids destroying a body while its world is stepping, and contacts are reported
    // within the step.
    const auto remove = [entity] {
        entity->freeBody();
        if (entity->hasParent()) entity->removeFromView();  // the race may be over by now
    };
    EventScheduler::scheduleFunction(remove, 0, entity);
}

}  // namespace dreskel
