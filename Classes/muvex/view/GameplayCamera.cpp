/*
 * Registers update() with the session's main loop, so session and loop must exist before
 * bootstrap().
 */
#include "muvex/view/GameplayCamera.h"

#include "muvex/model/core/loop/MainGameLoop.h"
#include "muvex/model/state/GameplaySession.h"

namespace muvex {

void GameplayCamera::bootstrap() {
    GameplaySession::getInstance()->getLoop()->addUpdatable(this, [this](float dt) { update(dt); });
}

}  // namespace muvex
