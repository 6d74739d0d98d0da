/*
 * Switches a power-up on and off through one flag, so that begin() and end() run in turn, and
 * tells the session's manager when it is over.
 */
#include "quorvel/controller/powerups/Powerup.h"

#include "quorvel/QRVGameplaySession.h"
#include "quorvel/controller/powerups/PowerupManager.h"
#include "quorvel/model/Running.h"
#include "quorvel/model/board/MainGameBoard.h"

namespace quorvel {

void Powerup::activate() {
    // The flag is set before begin(), so a power-up that is over at once can call deactivate()
    // from in there.
    if (!std::exchange(active_, true)) begin();
}

void Powerup::deactivate() {
    if (!std::exchange(active_, false)) return;
    end();
    const auto* session = QRVGameplaySession::getInstance();
    if (session && session->getPowerupManager()) session->getPowerupManager()->powerupComplete(this);
}

void PausingPowerup::begin() {
    wasRunning_ = running::board()->isUpdateEnabled();
    running::board()->setUpdateEnabled(false);
}

void PausingPowerup::end() {
    if (running::board()) running::board()->setUpdateEnabled(wasRunning_);
}

}  // namespace quorvel
