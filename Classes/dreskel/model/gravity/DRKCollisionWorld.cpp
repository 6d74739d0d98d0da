/*
 * Runs the physics step and then lets each rod look at each racer, so that turns are judged by the
 * new positions. Racers and rods have to be added first. What the rods know of a racer is kept
 * here in one object per racer, which they share.
 */
#include "dreskel/model/gravity/DRKCollisionWorld.h"

#include "muvex/model/collision/CollisionEntityFilterManager.h"
#include "muvex/model/events/Event.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/utils/Assertion.h"

namespace dreskel {

using namespace muvex;

int DRKCollisionWorld::EVENT_PLAYERBODY_CHANGED = EventDispatcher::registerEventName();

DRKCollisionWorld::~DRKCollisionWorld() { EventDispatcher::deleteListeners(this); }

void DRKCollisionWorld::bootstrap() {
    EntityWorld::bootstrap();
    setGravity({0, -GRAVITY});

    // A new body doesn't have the racers' collision group yet, so it is assigned again at each
    // change.
    EventDispatcher::registerListener(EVENT_PLAYERBODY_CHANGED, this, [](Event* event) {
        if (auto* player = dynamic_cast<Player*>(event->getSender())) {
            CollisionEntityFilterManager::assignGroup(player->getBody(), Player::collisionGroupIndex);
        }
    });
}

void DRKCollisionWorld::addPlayer(Player* player) {
    Assertion::make(player->getBody() != nullptr);
    players_.pushBack(player);
}

void DRKCollisionWorld::update(float dt) {
    CollisionWorld::update(dt);
    for (Player* player : players_) {
        for (GravityRod* rod : gravityRods_) rod->monitorPlayer(player);
    }
}

// Made at the first request; later ones get the same object, so the turn count and the saved
// damping last.
GravityRodPlayerData* DRKCollisionWorld::getOrCreatePlayerData(Player* player) {
    if (!playerData_.contains(player)) playerData_.insert(player, autoreleased(new GravityRodPlayerData(player)));
    return playerData_.at(player);
}

}  // namespace dreskel
