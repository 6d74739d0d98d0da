#include "quorvel/controller/powerups/Powerup.h"

#include "quorvel/Play.h"
#include "quorvel/QRVGameplaySession.h"
#include "quorvel/controller/powerups/PowerupManager.h"
#include "quorvel/model/board/MainGameBoard.h"

namespace quorvel {

void Powerup::activate() {
    if (!std::exchange(active_, true)) begin();
}

void Powerup::deactivate() {
    if (!std::exchange(active_, false)) return;
    end();
    const auto* session = QRVGameplaySession::getInstance();
    if (session && session->getPowerupManager()) session->getPowerupManager()->powerupComplete(this);
}

void PausingPowerup::begin() {
    wasRunning_ = play::board()->isUpdateEnabled();
    play::board()->setUpdateEnabled(false);
}

void PausingPowerup::end() {
    if (play::board()) play::board()->setUpdateEnabled(wasRunning_);
}

}  // namespace quorvel
