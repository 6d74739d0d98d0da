/*
 * Stops the collision world in the destructor's body, while the session's parts still exist.
 */
#include "dreskel/DRKGameplaySession.h"

#include "dreskel/model/gravity/DRKCollisionWorld.h"

namespace dreskel {

DRKGameplaySession::~DRKGameplaySession() { getCollisionWorld()->setRunning(false, nullptr, getLoop()); }

}  // namespace dreskel
