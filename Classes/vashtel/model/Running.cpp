/*
 * Looks up the running game's parts through the singletons of the model and the session on each
 * call, and keeps no pointer itself.
 */
#include "vashtel/model/Running.h"

#include "muvex/model/state/GameplaySession.h"
#include "vashtel/model/VSHGameplayModel.h"
#include "vashtel/model/walls/VSHCollisionWorld.h"

namespace vashtel {

VSHGameplayModel* running::model() { return VSHGameplayModel::getInstance(); }

GravityShip* running::ship() { return model()->getShip(); }

// The cast is unchecked: the session's collision world must be a VSHCollisionWorld.
VSHCollisionWorld* running::physics() {
    return static_cast<VSHCollisionWorld*>(muvex::GameplaySession::getInstance()->getCollisionWorld());
}

muvex::MainGameLoop* running::loop() { return muvex::GameplaySession::getInstance()->getLoop(); }

}  // namespace vashtel
