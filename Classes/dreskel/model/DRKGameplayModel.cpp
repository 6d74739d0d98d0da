/*
 * Draws one collision category for islands and one for racers from the session's collision world,
 * which must exist by then, and keeps both in static fields.
 */
#include "dreskel/model/DRKGameplayModel.h"

#include "dreskel/model/islands/Island.h"
#include "dreskel/model/players/Player.h"
#include "muvex/model/collision/CollisionWorld.h"
#include "muvex/model/state/GameplaySession.h"

namespace dreskel {

void DRKGameplayModel::bootstrap() {
    auto* world = muvex::GameplaySession::getInstance()->getCollisionWorld();
    Island::collisionCategory = world->registerCollisionEntityCategory();
    Player::collisionCategory = world->registerCollisionEntityCategory();
}

}  // namespace dreskel
