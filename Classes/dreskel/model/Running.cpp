/*
 * Looks up the race's collision world, level and camera in the gameplay session at each call and
 * hands them out as this game's own types. The casts are unchecked, so the session must hold these
 * types.
 */
#include "dreskel/model/Running.h"

#include "dreskel/model/camera/DRKGameplayCamera.h"
#include "dreskel/model/gravity/DRKCollisionWorld.h"
#include "dreskel/model/level/DRKGameLevel.h"
#include "muvex/model/state/GameplaySession.h"

namespace dreskel {

using muvex::GameplaySession;

DRKCollisionWorld* running::physics() {
    return static_cast<DRKCollisionWorld*>(GameplaySession::getInstance()->getCollisionWorld());
}

DRKGameLevel* running::level() { return static_cast<DRKGameLevel*>(GameplaySession::getInstance()->getLevel()); }

DRKGameplayCamera* running::camera() {
    return static_cast<DRKGameplayCamera*>(GameplaySession::getInstance()->getCamera());
}

}  // namespace dreskel
