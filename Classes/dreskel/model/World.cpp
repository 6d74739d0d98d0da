/*
 * Gets the collision world, level and camera from the gameplay session and casts them to this
 * game's classes. Nothing is kept or checked here: what the session holds must really be of these
 * classes.
 */
#include "dreskel/model/World.h"

#include "dreskel/model/camera/DRKGameplayCamera.h"
#include "dreskel/model/gravity/DRKCollisionWorld.h"
#include "dreskel/model/level/DRKGameLevel.h"
#include "muvex/model/state/GameplaySession.h"

namespace dreskel {

using muvex::GameplaySession;

DRKCollisionWorld* world::physics() {
    return static_cast<DRKCollisionWorld*>(GameplaySession::getInstance()->getCollisionWorld());
}

DRKGameLevel* world::level() { return static_cast<DRKGameLevel*>(GameplaySession::getInstance()->getLevel()); }

DRKGameplayCamera* world::camera() {
    return static_cast<DRKGameplayCamera*>(GameplaySession::getInstance()->getCamera());
}

}  // namespace dreskel
