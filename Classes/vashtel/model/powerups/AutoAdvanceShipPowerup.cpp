/*
 * Drives the ship by itself with the player's control switched off, and hands control back before
 * the closing blink.
 */
#include "vashtel/model/powerups/AutoAdvanceShipPowerup.h"

#include "muvex/utils/render/ActionUtils.h"

namespace vashtel {

void AutoAdvanceShipPowerup::activate() {
    ShipPowerup::activate();
    userPowerAllowed_ = false;
    startDriving();
    const auto handBack = [this] {
        stopDriving();
        userPowerAllowed_ = true;
    };
    runAndEnd([&](muvex::actionhelper* steps) {
        // This branch is what makes the spawn last four seconds.
        steps->spawn()->sequence()->delay(4)->func(handBack)->end();
        addFlicker(steps, 50);
        addBlink(steps->end());
    });
}

}  // namespace vashtel
